import { enumeration, type MemberOf } from './enumeration'

/** People read `displayName`. Only the page of an order prefers the name that the server sends, if there is one. */
export const OrderStatus = enumeration({
  pendingAcceptance: { id: 1, code: 'pending_confirm', label: '待确认', displayName: '待接单' },
  accepted: { id: 2, code: 'accepted', label: '已确认', displayName: '已接单' },
  inProgress: { id: 3, code: 'in_progress', label: '进行中', displayName: '进行中' },
  completed: { id: 4, code: 'completed', label: '已完成', displayName: '已完成' },
  cancelled: { id: 5, code: 'cancelled', label: '已取消', displayName: '已取消' },
  pendingPayment: { id: 6, code: 'pending_payment', label: '待支付', displayName: '待支付' },
  pendingRefund: { id: 7, code: 'pending_refund', label: '待退款', displayName: '退款中' },
  systemCancelled: { id: 8, code: 'system_cancelled', label: '系统取消', displayName: '自动取消' },
  refunded: { id: 9, code: 'refunded', label: '已退款', displayName: '已退款' },
}, (find) => ({ fromType: find('id') }))
export type OrderStatus = MemberOf<typeof OrderStatus>

const { completed, cancelled, pendingRefund, systemCancelled, refunded } = OrderStatus
const ends: readonly number[] = [completed.id, cancelled.id, pendingRefund.id, systemCancelled.id, refunded.id]

/** Whether an order is over. A status that this version of the app doesn't know counts as not over. */
export const isOver = (statusId: number) => ends.includes(statusId)

/** How an order ended. The server sends the `id` with an order, and `typeName` in push messages. */
export const OrderCompleteType = enumeration({
  normal: { id: 1, typeName: '正常结束', label: '正常结束' },
  exception: { id: 2, typeName: '异常结束', label: '异常结束' },
  earlyTermination: { id: 3, typeName: '提前结束', label: '提前结束' },
}, (find) => ({ fromCompleteType: find('typeName') }))
export type OrderCompleteType = MemberOf<typeof OrderCompleteType>
