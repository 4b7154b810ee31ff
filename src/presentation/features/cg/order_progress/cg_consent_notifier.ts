import { isUnanswered } from '@/core/network/app_exception'
import { Addition } from '@/core/network/settled'
import { Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import type { CgOrderConvertRequest } from '@/data/cg/order_progress/cg_order_progress_records'
import {
  type CgOrderProgressRepository, cgOrderProgressRepositoryProvider,
} from '@/data/cg/order_progress/cg_order_progress_repository'
import { type PushNotifier, pushNotifierProvider } from '@/data/share/push/push_notifier'
import { PushMessage } from '@/data/share/push/push_records'
import { PushMessageType } from '@/domain/push_message_type'
import { type OrderNewsNotifier, orderNewsProvider } from '@/presentation/common/order/order_news'
import type { RouteArgs } from '@/presentation/routes'
import { storageServiceProvider, uuidProvider } from '@/session/auth_provider'

import { cgOrderProgressProvider } from './cg_order_progress_notifier'
import { OrderMemory } from './order_memory'

const [AUTHORIZED, REJECTED] = [2, 3]
/** The server is not asked more often than this how a request stands. */
const COOLDOWN_MS = 20_000

export type Kind = 'fee' | 'conversion'

/** Something for which the care receiver's consent was asked. */
export interface Asked {
  readonly requestId: number
  readonly isAuthorized: boolean
  /** Known while the app runs; the server sends the amount again. */
  readonly name: string | null
  readonly amount: number | null
}

interface CgConsent extends Readonly<Record<Kind, Asked | null>> {
  /** The answer to the last request got lost: the care receiver may have it all the same. */
  readonly uncertain: Kind | null
  /** From then on the server may be asked again. */
  readonly refreshFrom: number
}

const results: Record<Kind, PushMessageType> = {
  fee: PushMessageType.crPaymentAuthorizationResult,
  conversion: PushMessageType.crConvertAuthorizationResult,
}

interface Parts {
  orderId: number
  progress: CgOrderProgressRepository
  push: Pick<PushNotifier, 'sendNotification'>
  news: OrderNewsNotifier
  memory: OrderMemory
  /** The care receiver has agreed to an accompaniment. */
  onConverted: () => void
}

/**
 * What the caregiver waits for: consent to a fee, or to an accompaniment in place of a check-up. The answer comes as a
 * message, or when somebody asks for it; whichever is first counts, once. A result for another request changes nothing.
 */
export class CgConsentNotifier extends Notifier<CgConsent> {
  readonly #parts: Parts
  #receipts = new Addition()
  #isResumed = false

  constructor(parts: Parts) {
    super({ fee: null, conversion: null, uncertain: null, refreshFrom: 0 })
    this.#parts = parts
  }

  /** Picks up what was waiting when the page, or the app, was closed, and what a lost message would have told. */
  async resume(): Promise<void> {
    const known = await this.#parts.memory.read()
    if (!this.#isResumed) this.update({ uncertain: known.unanswered ?? null })
    this.#isResumed = true
    for (const kind of ['fee', 'conversion'] as const) {
      const requestId = known[kind]
      if (requestId && !this.state[kind]) this.update({ [kind]: { requestId, isAuthorized: false, name: null, amount: null } })
      await this.refresh(kind).catch(() => {})
    }
  }

  submitExpenseRequest(name: string, amount: string, receipts: readonly File[]): Promise<void> {
    const asked = { name, amount: Number(amount) }
    return this.#submit('fee', asked, () => this.#parts.progress.submitExpenseRequest(name, amount, receipts))
  }

  submitConvertRequest(request: CgOrderConvertRequest): Promise<void> {
    return this.#submit('conversion', { name: null, amount: null }, () => this.#parts.progress.submitConvertRequest(request))
  }

  /** Asks the server how a request stands. */
  async refresh(kind: Kind): Promise<void> {
    const asked = this.state[kind]
    if (!asked || asked.isAuthorized) return
    const answer = await this.#parts.progress.getExpenseRequestStatus(asked.requestId)
    this.update({ refreshFrom: Date.now() + COOLDOWN_MS })
    this.#settle(kind, asked.requestId, answer.expenseRequestStatus, PushMessage.read({
      order_id: this.#parts.orderId, request_id: asked.requestId, msg_type: results[kind].code,
      amount: answer.amount, expense_rejection_reason: answer.expenseRejectionReason,
    }))
  }

  handlePushMessage(message: PushMessage): void {
    for (const kind of ['fee', 'conversion'] as const) {
      if (results[kind].code !== message.msgType || !message.requestId) continue
      this.#settle(kind, message.requestId, message.expenseRequestStatus, message)
    }
  }

  /** The last step of a fee: its receipts bring the money back. */
  async uploadExpenseReceipt(receipts: readonly File[]): Promise<void> {
    const { fee } = this.state
    if (!fee) return
    const { progress } = this.#parts
    const count = async () => (await progress.getAuthorizedFee()).flatMap(({ feeReceipts }) => feeReceipts ?? []).length
    await this.#receipts.add(() => progress.uploadExpenseReceipt(fee.requestId, receipts), count)
    this.#receipts = new Addition()
    this.#forget('fee')
  }

  async #submit(kind: Kind, asked: Pick<Asked, 'name' | 'amount'>, send: () => Promise<number>): Promise<void> {
    // Kept before it is sent: the phone may end the app meanwhile, and whoever comes back would ask a second time.
    await this.#parts.memory.keep({ unanswered: kind })
    const requestId = await send().catch((error: unknown) => {
      if (isUnanswered(error)) this.update({ uncertain: kind })
      else void this.#parts.memory.keep({ unanswered: this.state.uncertain ?? undefined })
      throw error
    })
    this.#wait(kind, { requestId, isAuthorized: false, ...asked })
  }

  #wait(kind: Kind, asked: Asked): void {
    const type = kind === 'fee' ? PushMessageType.cgPaymentAuthorizationRequest : PushMessageType.cgConvertAuthorizationRequest
    this.update({ [kind]: asked, uncertain: null, refreshFrom: Date.now() + COOLDOWN_MS })
    void this.#parts.memory.keep({ [kind]: asked.requestId, unanswered: undefined })
    void this.#parts.push.sendNotification({ orderId: this.#parts.orderId, requestId: asked.requestId, msgType: type.code })
  }

  #settle(kind: Kind, requestId: number, status: number | null, message: PushMessage): void {
    // Without a known one, the message brings it: this phone may have lost its memory.
    const asked = this.state[kind] ?? { requestId, isAuthorized: false, name: null, amount: null }
    if (asked.requestId !== requestId || asked.isAuthorized || (status !== AUTHORIZED && status !== REJECTED)) return
    this.update({ uncertain: null })
    if (status === REJECTED || kind === 'conversion') this.#forget(kind)
    else {
      const [name, amount] = [message.expense ?? asked.name, message.amount ?? asked.amount]
      this.update({ fee: { ...asked, isAuthorized: true, name, amount } })
    }
    if (status === AUTHORIZED && kind === 'conversion') this.#parts.onConverted()
    if (status === REJECTED || kind === 'conversion') this.#parts.news.add({ ...message, expenseRequestStatus: status })
  }

  #forget(kind: Kind): void {
    this.update({ [kind]: null })
    void this.#parts.memory.keep({ [kind]: undefined, unanswered: undefined })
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
    memory: new OrderMemory(ref.read(storageServiceProvider), ref.watch(uuidProvider), orderId),
    onConverted: () => void progress.goOnWithAccompaniment().catch(() => {}), // the task says so by itself
  })
}, { autoDispose: true })

