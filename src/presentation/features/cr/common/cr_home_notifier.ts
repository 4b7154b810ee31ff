import { QLogger } from '@/core/services/q_logger'
import { LoadNotifier } from '@/core/state/load_notifier'
import { Latest } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import type { CrHomeResponse } from '@/data/cr/home/cr_home_records'
import { type CRHomeRepository, crHomeRepositoryProvider } from '@/data/cr/home/cr_home_repository'
import type { PushMessage } from '@/data/share/push/push_records'
import { PushMessageType } from '@/domain/push_message_type'
import { ServiceType } from '@/domain/service_type'
import { type OrderInProgressNotifier, orderInProgressProvider } from '@/presentation/common/order/order_in_progress_provider'

/** Holds what the home page shows, and keeps the running order of the whole app up to date. */
export class CRHomeStateNotifier extends LoadNotifier<CrHomeResponse> {
  readonly #repository: Pick<CRHomeRepository, 'getCRHomeInfo' | 'checkOrderProgress'>
  readonly #runningOrder: Pick<OrderInProgressNotifier, 'setOrderInProgress'>
  readonly #checks = new Latest()

  constructor(
    repository: Pick<CRHomeRepository, 'getCRHomeInfo' | 'checkOrderProgress'>,
    runningOrder: Pick<OrderInProgressNotifier, 'setOrderInProgress'>,
  ) {
    super(() => repository.getCRHomeInfo())
    this.#repository = repository
    this.#runningOrder = runningOrder
  }

  /** Never fails. Without an answer the running order stays what it was. */
  async checkOrderProgress(): Promise<void> {
    const isWanted = this.#checks.start()
    try {
      const { orderId, orderName } = await this.#repository.checkOrderProgress()
      if (isWanted()) this.#runningOrder.setOrderInProgress(orderId ?? 0, orderName ?? '')
    } catch {
      QLogger.e('检查进行中订单失败')
    }
  }

  /** Follows the message at once; what it leaves open comes with the next check. */
  handlePushMessage({ msgType, orderId, serviceType }: PushMessage): void {
    const kind = PushMessageType.fromType(msgType)
    const isStart = kind === PushMessageType.cgOrderStart
    if (!isStart && kind !== PushMessageType.cgOrderComplete && kind !== PushMessageType.cgOrderAbnormalTermination) return
    this.#checks.cancel() // a check on its way may answer with how things were before
    if (isStart) this.#runningOrder.setOrderInProgress(orderId ?? 0, ServiceType.fromId(serviceType)?.label ?? '')
    else this.#runningOrder.setOrderInProgress(0, '')
  }

  protected override onDispose(): void {
    this.#checks.cancel()
  }
}

export const crHomeProvider = notifierProvider((ref) =>
  new CRHomeStateNotifier(ref.watch(crHomeRepositoryProvider), ref.read(orderInProgressProvider.notifier)))
