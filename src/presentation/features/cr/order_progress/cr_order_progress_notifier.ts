import { look } from '@/core/network/look'
import { notifierProvider } from '@/core/state/provider'
import type { CrOrderDetailResponse } from '@/data/cr/order/cr_order_detail_records'
import { type CrOrderRepository, crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import type { CrOrderProgressResponse, CrOrderServiceStatusResponse } from '@/data/cr/order_progress/cr_order_progress_records'
import {
  type CrOrderProgressRepository, crOrderProgressRepositoryProvider,
} from '@/data/cr/order_progress/cr_order_progress_repository'
import type { FeeInfo } from '@/data/share/order/order_records'
import type { PaymentMethod } from '@/data/share/pay/pay_records'
import { pushNotifierProvider } from '@/data/share/push/push_notifier'
import type { PushMessage } from '@/data/share/push/push_records'
import { isOver, OrderCompleteType } from '@/domain/order_status'
import { PushMessageType } from '@/domain/push_message_type'
import { ServiceType } from '@/domain/service_type'
import { orderInProgressProvider } from '@/presentation/common/order/order_in_progress_provider'
import { type OrderNewsNotifier, orderNewsProvider } from '@/presentation/common/order/order_news'
import { effectOf } from '@/presentation/common/order/push_effects'
import { nullOnFailure, RunningOrderNotifier, type RunningOrderParts } from '@/presentation/common/order/running_order_notifier'
import type { RouteArgs } from '@/presentation/routes'

import { causeOf, type FeeRequest, requestsIn, requestsOf } from './fee_request'

export interface CrOrderProgress {
  readonly order: CrOrderProgressResponse
  /** How the booked time stands. */
  readonly serviceStatus: CrOrderServiceStatusResponse | null
  /** The type of the message that told where the caregiver is going; `null` if none came, or if they have arrived. */
  readonly setOut: PushMessageType | null
  /** The caregiver's requests for money that the care receiver hasn't answered. */
  readonly requests: readonly FeeRequest[]
  /** The care receiver has agreed that the check-up at home becomes an accompaniment to a hospital. */
  readonly isConverted: boolean
  /** `null` while the server hasn't told. */
  readonly paidFees: readonly FeeInfo[] | null
  /** How the order has ended; `null` while it is running, and until the page knows. */
  readonly end: OrderCompleteType | null
  /** The page has seen the order running. Without this, an end that the page reads may be long past, so it is no news. */
  readonly wasRunning: boolean
  /** The caregiver, the server or another phone ended the order while this page was open, so the person has to be told. */
  readonly isJustEnded: boolean
}

/**
 * The requests that the care receiver can still answer. Fees stay due after the end of the order, since the caregiver has
 * already paid them. An accompaniment doesn't, and an order becomes one only once, however often the caregiver has asked.
 */
export const openRequestsOf = ({ requests, end, isConverted }: CrOrderProgress): readonly FeeRequest[] =>
  requests.filter(({ kind }) => kind !== 'conversion' || !(end || isConverted))

interface Parts extends RunningOrderParts {
  orders: Pick<CrOrderRepository, 'getOrderDetail'>
  progress: CrOrderProgressRepository
  news: OrderNewsNotifier
}

const setsOut: readonly PushMessageType[] = [
  PushMessageType.cgSetOutHome, PushMessageType.cgSetOutHospital, PushMessageType.cgSetOutBackHome,
]

export const arrivals = new Map([
  [PushMessageType.cgArrivedHome, '照护师已抵达家中'],
  [PushMessageType.cgArrivedHospital, '照护师已抵达医院'],
  [PushMessageType.cgArrivedBackHome, '照护师已护送家中'],
])

/** The type of the message that tells the caregiver of the answer to a request. */
const results = {
  fee: PushMessageType.crPaymentAuthorizationResult,
  conversion: PushMessageType.crConvertAuthorizationResult,
  overtime: PushMessageType.cgOvertimeAuthorizationResult,
}

function endOf(detail: CrOrderDetailResponse | null): OrderCompleteType | null {
  if (!detail || !isOver(detail.orderStatus)) return null
  return detail.orderCompleteTypeId === OrderCompleteType.exception.id ? OrderCompleteType.exception : OrderCompleteType.normal
}

const isConverted = ({ convertedService }: CrOrderDetailResponse) =>
  ServiceType.fromId(convertedService?.convertedServiceId)?.isAccompaniment ?? false

const endIn = ({ msgType }: PushMessage): OrderCompleteType =>
  msgType === PushMessageType.cgOrderAbnormalTermination.code ? OrderCompleteType.exception : OrderCompleteType.normal

/** A running order as the care receiver follows it, or their family far away. */
export class CrOrderProgressNotifier extends RunningOrderNotifier<CrOrderProgress> {
  readonly #parts: Parts
  /** The requests that the care receiver has answered. An order that was read before that must not bring them back. */
  readonly #answered = new Set<string>()
  #isEnding = false
  /** The end that a message told before the page had read the order for the first time. */
  #endHeard: OrderCompleteType | null = null

  constructor(parts: Parts) {
    const { orders, progress, orderId } = parts
    super(parts, async (isWanted) => {
      const reading = nullOnFailure(orders.getOrderDetail(orderId))
      // The page doesn't wait for the detail, but shows it when it comes. Not by `change`, after which all answers that are
      // on their way would count as outdated.
      const showLate = () => void reading.then((late) => {
        if (!isWanted() || !this.state.data) return
        this.update({ data: { ...this.state.data, ...this.#seenIn(late) } })
        this.followSeen()
      })
      const asking = progress.getOrderProgress()
      asking.catch(showLate) // a server may refuse this because the order has ended, of which the detail tells
      const order = await asking
      const detail = await look(() => reading)
      if (detail === undefined) showLate()
      const before = this.state.data
      return {
        order,
        serviceStatus: before?.serviceStatus ?? null,
        setOut: order.isOnTheWay ? before?.setOut ?? null : null,
        requests: this.#open(requestsOf(order)),
        ...this.#seenIn(detail ?? null),
      }
    }, { serviceStatus: () => progress.getOrderServiceStatus() })
    this.#parts = parts
  }

  /** Ends the order. `isException`: the care receiver has reported that something went wrong. */
  async completeOrder({ isException = false } = {}): Promise<void> {
    const complete = () => this.#parts.progress.completeOrder({ isException })
    const end = isException ? OrderCompleteType.exception : OrderCompleteType.normal
    this.#isEnding = true
    try {
      // Only an end of the same kind shows that this step was taken. After a failed try, the visit may have gone on and
      // ended in another way.
      await this.step('complete', complete, () => this.state.data?.end === end, () => {
        this.end()
        this.tell(isException ? PushMessageType.crOrderAbnormalTermination : PushMessageType.crOrderComplete)
        this.change({ end })
      })
    } catch (error) {
      if (this.state.data?.end) this.change({ isJustEnded: true }) // the caregiver or another phone was faster
      throw error
    } finally {
      this.#isEnding = false
    }
  }

  sendOrderException(text: string): Promise<void> {
    return this.once(`exception ${text}`, () => this.#parts.progress.sendOrderException(text))
  }

  /** Pays from the wallet, or answers the order string for Alipay. Once the request is paid, the caller calls `settle`. */
  requestAuthorize({ kind, id }: FeeRequest, method: Pick<PaymentMethod, 'id' | 'type'> | null, checkupAccompanyUsed?: boolean) {
    return this.#parts.progress.requestAuthorize({ requestId: id, isOvertime: kind === 'overtime', method, checkupAccompanyUsed })
  }

  /** Asks the server, since the page may show an older state. */
  async isAnswered(request: FeeRequest): Promise<boolean> {
    const waiting = requestsOf(await this.#parts.progress.getOrderProgress())
    return waiting.every((other) => causeOf(other) !== causeOf(request))
  }

  async requestReject(request: FeeRequest, rejectId: number): Promise<void> {
    const reject = () => this.#parts.progress.requestReject(request.id, rejectId)
    await this.step(`reject ${causeOf(request)}`, reject, () => this.#isGone(request), () => this.#close(request))
  }

  /** For a payment with an unknown result. As soon as the order shows that it has worked, the request is closed. */
  async seeWhetherAnswered(request: FeeRequest): Promise<void> {
    this.whenSeen(`pay ${causeOf(request)}`, () => this.#isGone(request), () => this.#close(request))
    await this.load()
  }

  /**
   * Whether a fee with the same name and amount is already paid. The caregiver may have asked twice for one fee, or there
   * were two of them: only people can tell.
   */
  async isPaidAlready({ kind, details }: FeeRequest): Promise<boolean> {
    if (kind !== 'fee') return false
    if (!this.state.data?.paidFees) await look(() => this.load())
    return this.state.data?.paidFees?.some(({ feeName, feeAmount }) =>
      feeName === details.feeName && Math.abs(feeAmount ?? 0) === details.feeAmount) ?? false
  }

  /** For a request that has just been paid. */
  settle(request: FeeRequest): void {
    if (request.kind === 'conversion') this.change({ isConverted: true })
    if (request.kind === 'fee') this.change({ paidFees: [...this.state.data?.paidFees ?? [], request.details] })
    this.#close(request)
  }

  #isGone(request: FeeRequest): boolean {
    return !this.state.data?.requests.some((other) => causeOf(other) === causeOf(request))
  }

  /** Takes an answered request off the page, and tells the caregiver, who may go on. */
  #close(request: FeeRequest): void {
    if (this.#answered.has(causeOf(request))) return
    this.#answered.add(causeOf(request))
    this.change({ requests: this.#open(this.state.data?.requests ?? []) })
    this.tell(results[request.kind], request.id)
    void this.load()
  }

  /** Shows at once what the message tells. All else comes with the order, which is read again. */
  handlePushMessage(message: PushMessage): void {
    const effect = effectOf(message)
    if (effect === 'end') this.end()
    else if (effect !== 'read') this.#parts.news.add(message)
    if (this.state.data) this.change(this.#told(message, this.state.data))
    else if (effect === 'end') this.#endHeard = endIn(message)
    void this.#follow()
  }

  /** Reads the order after a message, and once more if that fails: the message doesn't come again. */
  async #follow(): Promise<void> {
    await this.load()
    if (this.state.state === 'error') await this.load()
  }

  #told(message: PushMessage, { order, requests, end }: CrOrderProgress): Partial<CrOrderProgress> {
    const type = PushMessageType.fromType(message.msgType)
    const effect = effectOf(message)
    if (effect === 'arrival') return { order: { ...order, isOnTheWay: false }, setOut: null }
    if (setsOut.includes(type)) {
      const { latitude: cgLatitude, longitude: cgLongitude } = message
      const position = cgLatitude && cgLongitude ? { cgLatitude, cgLongitude } : {}
      return { order: { ...order, ...position, isOnTheWay: true }, setOut: type }
    }
    if (effect === 'end') return { end: end ?? endIn(message), isJustEnded: true }
    const asked = requestsIn(message).filter(({ kind }) => requests.every((other) => other.kind !== kind))
    return { requests: [...requests, ...this.#open(asked)] }
  }

  /** What only the order's detail tells: whether the order is still running, and what was paid. `null`: not known yet. */
  #seenIn(detail: CrOrderDetailResponse | null) {
    const before = this.state.data
    const end = before?.end ?? endOf(detail) ?? this.#endHeard
    if (end) this.end()
    return {
      end,
      wasRunning: before?.wasRunning || (detail !== null && !end),
      isJustEnded: before
        ? before.isJustEnded || (before.wasRunning && !before.end && end !== null && !this.#isEnding)
        : this.#endHeard !== null,
      isConverted: detail ? isConverted(detail) : before?.isConverted ?? false,
      paidFees: detail?.requestFees ?? before?.paidFees ?? (detail && []),
    }
  }

  #open(requests: readonly FeeRequest[]): FeeRequest[] {
    return requests.filter((request) => !this.#answered.has(causeOf(request)))
  }
}

export const crOrderProgressProvider = notifierProvider((ref, args: RouteArgs<'cr_order_progress'>) => {
  const orderId = Number(args.orderId)
  return new CrOrderProgressNotifier({
    orderId,
    orders: ref.watch(crOrderRepositoryProvider),
    progress: ref.watch(crOrderProgressRepositoryProvider(orderId)),
    push: ref.read(pushNotifierProvider.notifier),
    running: ref.read(orderInProgressProvider.notifier),
    news: ref.watch(orderNewsProvider.notifier),
  })
}, { autoDispose: true })
