import { MembershipType } from '@/domain/membership'

import { Refusal } from '../endpoint'
import { daysAgo, now } from '../scene/dates'
import { membershipLevels } from '../scene/membership_levels'
import type { Store } from '../space'
import { writeBill } from './bills'

/** 0 for a person without a membership. */
export const membershipLevelOf = (store: Store, uuid: string): number =>
  MembershipType.fromLabel(store.memberships[uuid]?.level)?.id ?? 0

export function checkCoupon(store: Store, uuid: string, code: string): number {
  const coupon = store.coupons[code]
  if (!coupon) throw new Refusal('优惠券无效，请检查后重新输入')
  if (coupon.usedBy.includes(uuid)) throw new Refusal('该优惠券已使用')
  return coupon.level
}

/** People can only buy a higher level than they have. */
export function checkLevel(store: Store, uuid: string, level: number): void {
  if (!membershipLevels[level]) throw new Refusal('会员等级不存在')
  if (level <= membershipLevelOf(store, uuid)) throw new Refusal('您已是该等级会员，请勿重复购买')
}

/** `paid` is the payment that was just made for it; a free membership has none. */
export function join(store: Store, uuid: string, level: number, paid?: { amount: number; payment_id: number }): void {
  checkLevel(store, uuid, level)
  const { freeCheckups, freeVisits } = membershipLevels[level]!
  store.memberships[uuid] = {
    level: MembershipType.getMembership(level)?.label ?? '',
    valid_until: daysAgo(-365).slice(0, 10),
    checkup_accompany_remaining: freeCheckups,
    home_visit_remaining: freeVisits,
  }
  if (!paid) return
  const order_id = FIRST_PURCHASE + Object.values(store.bills).filter(({ order_type }) => order_type === 'membership').length
  writeBill(store, { uuid, service_name: '会员购买', time: now(), type: 2, order_id, order_type: 'membership', ...paid })
}

/** Bills need an order number. Those for memberships count from here, so that they differ from all real orders. */
const FIRST_PURCHASE = 70_000_001
