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
import { orNothing, RunningOrderNotifier, type RunningOrderParts } from '@/presentation/common/order/running_order_notifier'
import type { RouteArgs } from '@/presentation/routes'

import { causeOf, type FeeRequest, requestsIn, requestsOf } from './fee_request'

export interface CrOrderProgress {
  readonly order: CrOrderProgressResponse
  /** How the booked time stands. */
  readonly serviceStatus: CrOrderServiceStatusResponse | null
  /** The way on which the caregiver has set out, as far as this page has heard of it. */
  readonly setOut: PushMessageType | null
  /** What waits for an answer. */
  readonly requests: readonly FeeRequest[]
  /** An accompaniment in place of the check-up is paid. */
  readonly isConverted: boolean
  /** `null` while the server hasn't told. */
  readonly paidFees: readonly FeeInfo[] | null
  /** `null` while it runs, and until the page knows better. */
  readonly end: OrderCompleteType | null
  /** This page has seen it run: an end that is read late may be long past. */
  readonly wasRunning: boolean
  /** Somebody else ended it while this page was open. */
  readonly isJustEnded: boolean
}

/**
 * The caregiver has paid a fee already, so it is answered also after the end. Nobody pays for an accompaniment then, nor
 * for a second one: an order becomes one at most, however often it was asked for.
 */
export const dueIn = ({ requests, end, isConverted }: CrOrderProgress): readonly FeeRequest[] =>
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

/** What the caregiver hears of an answer. */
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
  /** An answer that was on its way meanwhile brings none of them back. */
  readonly #answered = new Set<string>()
  #isEnding = false
  /** What a message told that was faster than the first answer. */
  #endHeard: OrderCompleteType | null = null

  constructor(parts: Parts) {
    const { orders, progress, orderId } = parts
    super(parts, async (isWanted) => {
      const reading = orNothing(orders.getOrderDetail(orderId))
      const order = await progress.getOrderProgress()
      const detail = await look(() => reading)
      // The page doesn't wait for it any longer, but late it still counts. It makes no other answer an old one.
      if (detail === undefined) void reading.then((late) => {
        if (!isWanted() || !this.state.data) return
        this.update({ data: { ...this.state.data, ...this.#seenIn(late) } })
        this.followSeen()
      })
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

  /** Ends it, with `isException` after a report of what went wrong. */
  async completeOrder({ isException = false } = {}): Promise<void> {
    const complete = () => this.#parts.progress.completeOrder({ isException })
    const end = isException ? OrderCompleteType.exception : OrderCompleteType.normal
    this.#isEnding = true
    try {
      // Another end isn't this one: after a try that failed, the visit may have gone on.
      await this.step('complete', complete, () => this.state.data?.end === end, () => {
        this.end()
        this.tell(isException ? PushMessageType.crOrderAbnormalTermination : PushMessageType.crOrderComplete)
        this.change({ end })
      })
    } catch (error) {
      if (this.state.data?.end) this.change({ isJustEnded: true }) // somebody else was faster
      throw error
    } finally {
      this.#isEnding = false
    }
  }

  sendOrderException(text: string): Promise<void> {
    return this.once(`exception ${text}`, () => this.#parts.progress.sendOrderException(text))
  }

  /** Pays from the wallet, or gives what opens Alipay. `settle` follows once it is paid. */
  requestAuthorize({ kind, id }: FeeRequest, method: Pick<PaymentMethod, 'id' | 'type'> | null, checkupAccompanyUsed?: boolean) {
    return this.#parts.progress.requestAuthorize({ requestId: id, isOvertime: kind === 'overtime', method, checkupAccompanyUsed })
  }

  /** What the server knows. */
  async isAnswered(request: FeeRequest): Promise<boolean> {
    const waiting = requestsOf(await this.#parts.progress.getOrderProgress())
    return waiting.every((other) => causeOf(other) !== causeOf(request))
  }

  async requestReject(request: FeeRequest, rejectId: number): Promise<void> {
    const reject = () => this.#parts.progress.requestReject(request.id, rejectId)
    await this.step(`reject ${causeOf(request)}`, reject, () => this.#isGone(request), () => this.#close(request))
  }

  /** After a payment of which nobody knows how it ended: the order tells, now or later. */
  async seeWhetherAnswered(request: FeeRequest): Promise<void> {
    this.whenSeen(`pay ${causeOf(request)}`, () => this.#isGone(request), () => this.#close(request))
    await this.load()
  }

  /** Whether such a fee is paid: it may have been asked for twice, or there was another one. Only people can tell. */
  async isPaidAlready({ kind, details }: FeeRequest): Promise<boolean> {
    if (kind !== 'fee') return false
    if (!this.state.data?.paidFees) await look(() => this.load())
    return this.state.data?.paidFees?.some(({ feeName, feeAmount }) =>
      feeName === details.feeName && Math.abs(feeAmount ?? 0) === details.feeAmount) ?? false
  }

  /** It is paid. */
  settle(request: FeeRequest): void {
    if (request.kind === 'conversion') this.change({ isConverted: true })
    if (request.kind === 'fee') this.change({ paidFees: [...this.state.data?.paidFees ?? [], request.details] })
    this.#close(request)
  }

  #isGone(request: FeeRequest): boolean {
    return !this.state.data?.requests.some((other) => causeOf(other) === causeOf(request))
  }

  /** It is answered, and the caregiver may go on. */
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

  /** A message comes once, so a single lost answer must not hide what it is about. */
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

  /** Only there it stands whether the order still runs, and what was paid. */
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
