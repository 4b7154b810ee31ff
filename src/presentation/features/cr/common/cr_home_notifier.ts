import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { CrHomeResponse } from '@/data/cr/home/cr_home_records'
import { type CRHomeRepository, crHomeRepositoryProvider } from '@/data/cr/home/cr_home_repository'
import type { PushMessage } from '@/data/share/push/push_records'
import { PushMessageType } from '@/domain/push_message_type'
import { ServiceType } from '@/domain/service_type'
import { type OrderInProgressNotifier, orderInProgressProvider } from '@/presentation/common/order/order_in_progress_provider'
import { effectOf } from '@/presentation/common/order/push_effects'

/** Holds what the home page shows, and keeps the running order of the whole app up to date. */
export class CRHomeStateNotifier extends LoadNotifier<CrHomeResponse> {
  readonly #repository: Pick<CRHomeRepository, 'getCRHomeInfo' | 'checkOrderProgress'>
  readonly #runningOrder: OrderInProgressNotifier

  constructor(
    repository: Pick<CRHomeRepository, 'getCRHomeInfo' | 'checkOrderProgress'>,
    runningOrder: OrderInProgressNotifier,
  ) {
    super(async () => await repository.getCRHomeInfo() ?? this.state.data ?? CrHomeResponse.read({}))
    this.#repository = repository
    this.#runningOrder = runningOrder
  }

  /** Never fails. Without an answer the running order stays what it was. */
  async checkOrderProgress(): Promise<void> {
    await this.#runningOrder.check(async () => {
      const { orderId, orderName } = await this.#repository.checkOrderProgress()
      return { orderId: orderId ?? 0, serviceName: orderName ?? '' }
    })
  }

  /** Starts or ends the running order as the message says. What the message doesn't tell comes with the next check. */
  handlePushMessage(message: PushMessage): void {
    const { msgType, orderId, serviceType } = message
    if (msgType === PushMessageType.cgOrderStart.code) {
      this.#runningOrder.setOrderInProgress(orderId ?? 0, ServiceType.fromId(serviceType)?.label ?? '')
    }
    if (effectOf(message) === 'end') this.#runningOrder.endOrder(orderId)
  }
}

export const crHomeProvider = notifierProvider((ref) =>
  new CRHomeStateNotifier(ref.watch(crHomeRepositoryProvider), ref.read(orderInProgressProvider.notifier)))
