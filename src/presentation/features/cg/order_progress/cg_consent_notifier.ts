import { AppException, FAILED, isUnanswered } from '@/core/network/app_exception'
import { look } from '@/core/network/look'
import { settled } from '@/core/network/settled'
import { markTold } from '@/core/network/tell_failure'
import { Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import { countDown } from '@/core/widgets/count_down'
import type { CgOrderConvertRequest } from '@/data/cg/order_progress/cg_order_progress_records'
import {
  type CgOrderProgressRepository, cgOrderProgressRepositoryProvider,
} from '@/data/cg/order_progress/cg_order_progress_repository'
import { type PushNotifier, pushNotifierProvider } from '@/data/share/push/push_notifier'
import { PushMessage } from '@/data/share/push/push_records'
import { PushMessageType } from '@/domain/push_message_type'
import { type OrderNewsNotifier, orderNewsProvider } from '@/presentation/common/order/order_news'
import { type OrderMemory, orderMemoryProvider } from '@/presentation/features/cg/common/order_memory'
import type { RouteArgs } from '@/presentation/routes'

import { cgOrderProgressProvider } from './cg_order_progress_notifier'

const [AUTHORIZED, REJECTED] = [2, 3]
/** How often the app asks the server about requests, and how long the caregiver has to wait before asking again. */
const PAUSE_MS = 20_000

const kinds = ['fee', 'conversion'] as const
export type Kind = typeof kinds[number]

/** Something for which the care receiver's consent was asked. */
export interface Asked {
  readonly kind: Kind
  readonly requestId: number
  readonly isAuthorized: boolean
  /** `null` after a restart of the app: the server only tells the amount again. */
  readonly name: string | null
  readonly amount: number | null
}

interface CgConsent {
  /** What waits for its answer, and the fees whose receipts are missing. */
  readonly asked: readonly Asked[]
  /** The kind of the last request, if its answer got lost: the care receiver may have the request all the same. */
  readonly uncertain: Kind | null
  /** Seconds until the caregiver may ask again about a request. */
  readonly pause: number
}

/** Of several, the one that the care receiver has agreed to comes first. */
const dueOf = ({ asked }: CgConsent, kind: Kind): Asked | null => {
  const requests = asked.filter((request) => request.kind === kind)
  return requests.find(({ isAuthorized }) => isAuthorized) ?? requests[0] ?? null
}
export const feeIn = (state: CgConsent) => dueOf(state, 'fee')
export const conversionIn = (state: CgConsent) => dueOf(state, 'conversion')
/** Whether the care receiver can still agree to an accompaniment, and pay it. */
export const mayConvert = (state: CgConsent) => conversionIn(state) !== null || state.uncertain === 'conversion'

const types = {
  fee: { request: PushMessageType.cgPaymentAuthorizationRequest, result: PushMessageType.crPaymentAuthorizationResult },
  conversion: { request: PushMessageType.cgConvertAuthorizationRequest, result: PushMessageType.crConvertAuthorizationResult },
}

/**
 * Whether two requests are about the same thing. The name of a fee is unknown after a restart, and then fits any other.
 * An order can only become an accompaniment once, so all conversions are the same.
 */
const isSame = (one: Asked, other: Asked) => one.kind === other.kind && (one.kind === 'conversion'
  || (one.amount === other.amount && (one.name ?? other.name) === (other.name ?? one.name)))

interface Parts {
  orderId: number
  progress: CgOrderProgressRepository
  push: Pick<PushNotifier, 'sendNotification'>
  news: OrderNewsNotifier
  memory: OrderMemory
  /** Reads the order, which tells whether the care receiver has agreed to an accompaniment. */
  lookForConversion: () => Promise<boolean>
  onConverted: () => void
  onFeeAuthorized: () => void
}

/**
 * What the caregiver has asked the care receiver for: to pay a fee, or to turn a check-up into an accompaniment. The care
 * receiver's answer comes as a push message, or from the server, which the app asks now and then. The first of the two
 * counts, once. If the server's answer to a request got lost, the care receiver may have a request that this phone doesn't
 * know, or the same one twice: then a yes to any of them counts.
 */
export class CgConsentNotifier extends Notifier<CgConsent> {
  readonly #parts: Parts
  /** The ids of finished requests. A push message about them may still come, and changes nothing. */
  readonly #done = new Set<number>()
  /** The receipts that the server had before an upload, while the app doesn't know whether that has worked. */
  #receiptsBefore: readonly string[] | void = undefined
  #isResumed = false
  #isConverted = false
  #endPause = () => {}
  /** Only while the app is visible. When the caregiver comes back to it, the page calls `resume`. */
  readonly #looking = setInterval(() => void (document.visibilityState === 'visible' && this.look()), PAUSE_MS)

  constructor(parts: Parts) {
    super({ asked: [], uncertain: null, pause: 0 })
    this.#parts = parts
  }

  /** Goes on with the requests that waited when the page or the app was closed, and finds answers whose message got lost. */
  async resume(): Promise<void> {
    const known = await this.#parts.memory.read()
    if (!this.#isResumed) this.update({ uncertain: known.unanswered ?? null })
    this.#isResumed = true
    const forgotten = kinds.flatMap((kind) => (known[kind] ?? [])
      .filter((id) => !this.#done.has(id) && this.state.asked.every(({ requestId }) => requestId !== id))
      .map((requestId) => ({ kind, requestId, isAuthorized: false, name: null, amount: null })))
    this.update({ asked: [...this.state.asked, ...forgotten] })
    await this.look()
  }

  /** Asks the server about all waiting requests. The page shows no sign of it. */
  async look(): Promise<void> {
    for (const request of this.state.asked) {
      if (!request.isAuthorized) await this.#lookAt(request).catch(() => {})
    }
    if (this.state.uncertain === 'conversion' && await this.#parts.lookForConversion()) this.#settle('conversion', 0, AUTHORIZED)
  }

  /** Whether the care receiver has agreed to such a fee. Without the id of a request, the server tells no more than that. */
  async isAgreed(name: string, amount: string): Promise<boolean> {
    const fees = await this.#parts.progress.getAuthorizedFee().catch(markTold)
    return fees?.some(({ feeName, feeAmount }) => feeName === name && feeAmount === Number(amount)) ?? false
  }

  submitExpenseRequest(name: string, amount: string, receipts: readonly File[]): Promise<void> {
    const asked = { kind: 'fee' as const, name, amount: Number(amount) }
    return this.#submit(asked, () => this.#parts.progress.submitExpenseRequest(name, amount, receipts))
  }

  submitConvertRequest(request: CgOrderConvertRequest): Promise<void> {
    const asked = { kind: 'conversion' as const, name: null, amount: null }
    return this.#submit(asked, () => this.#parts.progress.submitConvertRequest(request))
  }

  /** Asks the server about a request. If the care receiver hasn't answered it, they get another push message. */
  async refresh(kind: Kind): Promise<void> {
    const request = dueOf(this.state, kind)
    if (!request || request.isAuthorized || !await this.#lookAt(request)) return
    this.#pause()
    this.#ask(kind, request.requestId)
  }

  handlePushMessage(message: PushMessage): void {
    for (const kind of kinds) {
      if (types[kind].result.code !== message.msgType || !message.requestId) continue
      this.#settle(kind, message.requestId, message.expenseRequestStatus, message)
    }
  }

  /** The last step of a fee: the caregiver gets the money back for its receipts. */
  async uploadExpenseReceipt(receipts: readonly File[]): Promise<void> {
    const fee = feeIn(this.state)
    if (!fee) return
    const { progress } = this.#parts
    const known = async () => {
      const fees = await progress.getAuthorizedFee()
      if (!fees.length) throw new AppException(FAILED) // the care receiver has agreed to this fee, so an empty list is wrong
      // What follows the "?" may differ with each answer.
      return fees.flatMap(({ feeReceipts }) => (feeReceipts ?? []).map(({ receiptUrl }) => receiptUrl.split('?')[0]!))
    }
    const areThere = async () => this.#receiptsBefore && (await known()).some((url) => !this.#receiptsBefore?.includes(url))
    if (!await areThere()) { // at a second try, the receipts may be there already
      this.#receiptsBefore ??= await look(known)
      await settled(() => progress.uploadExpenseReceipt(fee.requestId, receipts), areThere)
    }
    this.#receiptsBefore = undefined
    this.#done.add(fee.requestId)
    this.#change({ asked: this.state.asked.filter(({ requestId }) => requestId !== fee.requestId) })
  }

  protected override onDispose(): void {
    clearInterval(this.#looking)
    this.#endPause()
  }

  async #submit(asked: Pick<Asked, 'kind' | 'name' | 'amount'>, send: () => Promise<number | null>): Promise<void> {
    const { kind } = asked
    // Kept before it is sent: the phone may end the app meanwhile, and the caregiver would ask a second time.
    await this.#parts.memory.keep({ unanswered: kind })
    try {
      const requestId = await send()
      const request = requestId && { ...asked, requestId, isAuthorized: false }
      this.#change(request ? { asked: [...this.state.asked, request], uncertain: null } : { uncertain: kind })
      this.#pause()
      this.#ask(kind, requestId)
    } catch (error) {
      this.#change({ uncertain: isUnanswered(error) ? kind : this.state.uncertain })
      if (isUnanswered(error)) this.#ask(kind)
      throw error
    }
  }

  /** Sends the push message about a request: the server doesn't. Without an id, the care receiver's phone looks for it. */
  #ask(kind: Kind, requestId: number | null = null): void {
    void this.#parts.push.sendNotification({ orderId: this.#parts.orderId, requestId, msgType: types[kind].request.code })
  }

  /** Asks the server about a request, takes over the answer, and returns whether the request still waits. */
  async #lookAt({ kind, requestId }: Asked): Promise<boolean> {
    const { amount, expenseRequestStatus, expenseRejectionReason } = await this.#parts.progress.getExpenseRequestStatus(requestId)
    if (amount) {
      this.update({ asked: this.state.asked.map((each) => (each.requestId === requestId ? { ...each, amount } : each)) })
    }
    this.#settle(kind, requestId, expenseRequestStatus, { expenseRejectionReason })
    return this.state.asked.some((each) => each.requestId === requestId && !each.isAuthorized)
  }

  #settle(kind: Kind, requestId: number, status: number | null, told: Partial<PushMessage> = {}): void {
    if (status !== AUTHORIZED && status !== REJECTED) return
    const { asked, uncertain } = this.state
    const known = asked.find((each) => each.requestId === requestId)
    if (known?.isAuthorized || this.#done.has(requestId) || (kind === 'conversion' && this.#isConverted)) return
    // This phone doesn't wait for that request: the same thing was asked for twice, and the other request is paid.
    if (!known && status === REJECTED && uncertain !== kind) return

    const isAuthorized = status === AUTHORIZED
    const request = {
      kind, requestId, isAuthorized, name: told.expense ?? known?.name ?? null, amount: told.amount ?? known?.amount ?? null,
    }
    const others = asked.filter((each) => each !== known && (each.isAuthorized || !isAuthorized || !isSame(each, request)))
    const needsReceipts = kind === 'fee' && isAuthorized
    this.#change({ asked: needsReceipts ? [...others, request] : others, uncertain: uncertain === kind ? null : uncertain })
    if (needsReceipts) return this.#parts.onFeeAuthorized()
    this.#done.add(requestId)
    this.#isConverted ||= isAuthorized
    if (isAuthorized) this.#parts.onConverted()
    this.#parts.news.add(PushMessage.read({
      order_id: this.#parts.orderId, request_id: requestId, msg_type: types[kind].result.code, expense_request_status: status,
      expense_rejection_reason: told.expenseRejectionReason,
    }))
  }

  /** Also keeps the requests on the phone, which may end the app. */
  #change(changes: Partial<CgConsent>): void {
    const { asked, uncertain } = { ...this.state, ...changes }
    this.update(changes)
    const idsOf = (kind: Kind) => asked.filter((each) => each.kind === kind).map(({ requestId }) => requestId)
    void this.#parts.memory.keep({ fee: idsOf('fee'), conversion: idsOf('conversion'), unanswered: uncertain ?? undefined })
  }

  #pause(): void {
    this.#endPause()
    this.update({ pause: PAUSE_MS / 1000 })
    this.#endPause = countDown(PAUSE_MS / 1000, (pause) => this.update({ pause }))
  }
}

export const cgConsentProvider = notifierProvider((ref, args: RouteArgs<'cg_order_progress'>) => {
  const orderId = Number(args.orderId)
  const progress = ref.watch(cgOrderProgressProvider.notifier)
  return new CgConsentNotifier({
    orderId,
    progress: ref.watch(cgOrderProgressRepositoryProvider(orderId)),
    push: ref.read(pushNotifierProvider.notifier),
    news: ref.watch(orderNewsProvider.notifier),
    memory: ref.watch(orderMemoryProvider(orderId)),
    lookForConversion: () => progress.lookForConversion(),
    onFeeAuthorized: () => void progress.load(), // the order lists the fees
    onConverted: () => void progress.goOnWithAccompaniment().catch(() => {}), // the caregiver can also complete the task
  })
}, { autoDispose: true })
