import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { CgMainHomeResponse } from '@/data/cg/home/cg_home_records'
import { type CgMainHomeRepository, cgMainHomeRepositoryProvider } from '@/data/cg/home/cg_main_home_repository'
import type { PushMessage } from '@/data/share/push/push_records'
import {
  type OrderInProgress, type OrderInProgressNotifier, orderInProgressProvider,
} from '@/presentation/common/order/order_in_progress_provider'
import { effectOf } from '@/presentation/common/order/push_effects'

/** What home, market and training tab know of a caregiver: the home record, and which order is running. */
export class CgHomeStateNotifier extends LoadNotifier<CgMainHomeResponse> {
  readonly #repository: Pick<CgMainHomeRepository, 'getCGMainHome' | 'checkOrderProgress'>
  readonly #runningOrder: OrderInProgressNotifier

  constructor(
    repository: Pick<CgMainHomeRepository, 'getCGMainHome' | 'checkOrderProgress'>,
    runningOrder: OrderInProgressNotifier,
  ) {
    super(async () => await repository.getCGMainHome() ?? this.state.data ?? CgMainHomeResponse.read({}))
    this.#repository = repository
    this.#runningOrder = runningOrder
  }

  /** Never fails. `null` when there is no answer: then the app keeps what it knew of a running order. */
  checkOrderProgress(): Promise<OrderInProgress | null> {
    return this.#runningOrder.check(() => this.#repository.checkOrderProgress())
  }

  /** If the message ends the running order, the app knows at once. All else comes with the next check. */
  handlePushMessage(message: PushMessage): void {
    if (effectOf(message) === 'end') this.#runningOrder.endOrder(message.orderId)
  }
}

export const cgHomeProvider = notifierProvider((ref) =>
  new CgHomeStateNotifier(ref.watch(cgMainHomeRepositoryProvider), ref.read(orderInProgressProvider.notifier)))
