import { AppException } from '@/core/network/app_exception'
import { mayHaveWorked, sendOnce } from '@/core/network/settled'
import { sentenceOf } from '@/core/network/tell_failure'
import { Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import { type CgOrderRepository, cgOrderRepositoryProvider } from '@/data/cg/order/cg_order_repository'
import { type PushNotifier, pushNotifierProvider } from '@/data/share/push/push_notifier'
import { isOver } from '@/domain/order_status'
import { OrderTab } from '@/domain/order_type'
import { PushMessageType } from '@/domain/push_message_type'
import type { Position } from '@/presentation/features/cg/common/locate'

export interface CgOrderState {
  readonly selectedTab: OrderTab
  /** Whether the caregiver takes orders, as this app has set it last. The server doesn't tell. */
  readonly cgAcceptingState: boolean
  /** Where the caregiver was last found. */
  readonly position: Position | null
}

/** `open`: it isn't known yet whether the caregiver has got the order. */
export type TakeOutcome = { readonly as: 'taken' | 'open' } | { readonly as: 'refused'; readonly reason: string }

type Orders = Pick<CgOrderRepository, 'takeOrder' | 'getMyOrders' | 'startAccepting' | 'stopAccepting'>

/** A caregiver on the market: where they are, whether they take orders, and which ones they look at. */
export class CgOrderNotifier extends Notifier<CgOrderState> {
  readonly #orders: Orders
  readonly #push: Pick<PushNotifier, 'sendNotification'>
  #locating: Promise<void> | undefined

  constructor(orders: Orders, push: Pick<PushNotifier, 'sendNotification'>) {
    super({ selectedTab: OrderTab.instant, cgAcceptingState: false, position: null })
    this.#orders = orders
    this.#push = push
  }

  setSelectedTab(selectedTab: OrderTab): void {
    this.update({ selectedTab })
  }

  async startAccepting(): Promise<void> {
    await this.#orders.startAccepting()
    this.update({ cgAcceptingState: true })
  }

  async stopAccepting(): Promise<void> {
    await this.#orders.stopAccepting()
    this.update({ cgAcceptingState: false })
  }

  /** If no new position is found, the last one stays. */
  locate(find: () => Promise<Position | null>): void {
    this.#locating = find().then((found) => this.update({ position: found ?? this.state.position }))
  }

  /** The caregiver's position, as soon as it is known. Fails if there is none. */
  async here(): Promise<Position> {
    await this.#locating
    if (!this.state.position) throw new AppException('未开启位置服务')
    return this.state.position
  }

  /** Never fails. If the caregiver gets the order, the care receiver gets a push message. */
  async takeOrder(orderId: number): Promise<TakeOutcome> {
    const outcome = await this.#take(orderId)
    if (outcome.as === 'taken') void this.#push.sendNotification({ orderId, msgType: PushMessageType.cgOrderAccept.code })
    return outcome
  }

  async #take(orderId: number): Promise<TakeOutcome> {
    const take = async () => {
      if (!await this.#orders.takeOrder(orderId)) throw new AppException('')
    }
    const isMine = async () => (await this.#orders.getMyOrders(1))?.items
      .some((order) => order.orderId === orderId && !isOver(order.orderStatus ?? 0))
    try {
      return { as: await sendOnce(take, isMine, mayHaveWorked) ? 'taken' : 'open' }
    } catch (error) {
      return { as: 'refused', reason: sentenceOf(error) }
    }
  }
}

export const cgOrderProvider = notifierProvider((ref) =>
  new CgOrderNotifier(ref.watch(cgOrderRepositoryProvider), ref.watch(pushNotifierProvider.notifier)))
