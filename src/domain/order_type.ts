import { enumeration, type MemberOf } from './enumeration'

/** An order in the market carries the label of its type, not the id. */
export const OrderType = enumeration({
  instant: { label: '即时订单', id: 1 },
  appointment: { label: '预约订单', id: 2 },
  urgent: { label: '紧急订单', id: 3 },
  superUrgent: { label: '超紧急订单', id: 4 },
}, (find) => ({ fromType: find('label') }))
export type OrderType = MemberOf<typeof OrderType>

/** The two tabs of the caregiver's order market. */
export const OrderTab = enumeration({
  instant: { label: '即时订单' },
  appointment: { label: '预约订单' },
})
export type OrderTab = MemberOf<typeof OrderTab>
