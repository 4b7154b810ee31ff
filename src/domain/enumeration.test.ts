import { expect, it } from 'vitest'

import { CgLevel } from './cg_level'
import { MoreBenefit } from './membership'
import { BathType } from './order_options'
import { OrderCompleteType, OrderStatus } from './order_status'
import { OrderType } from './order_type'
import { PushMessageType } from './push_message_type'
import { ServiceTimingUiStatus, ServiceType } from './service_type'
import { TaskCode } from './task_code'
import { getUserRoleSafely } from './user_role'

it('finds members by what the server sends', () => {
  expect(OrderStatus.fromType(7)).toBe(OrderStatus.pendingRefund)
  expect(OrderStatus.pendingRefund).toMatchObject({ name: 'pendingRefund', index: 6, displayName: '退款中' })
  expect([ServiceType.fromId(99), TaskCode.fromCode(3), BathType.fromId(1)]).toEqual([null, null, null])
  expect(OrderStatus.fromType(null)).toBeNull()
  expect(TaskCode.fromCode(23)).toBe(TaskCode.checkServiceTime)
  expect(ServiceTimingUiStatus.fromId('finish')).toBe(ServiceTimingUiStatus.finished)
})

it('finds by the label where the server sends the label', () => {
  expect([OrderType.fromType('预约订单'), OrderType.fromType('2')]).toEqual([OrderType.appointment, null])
  expect([OrderCompleteType.fromCompleteType('提前结束'), OrderCompleteType.fromCompleteType('3')])
    .toEqual([OrderCompleteType.earlyTermination, null])
})

it('falls back where a value must not be missing', () => {
  expect(['cg_order_accept', 'CG_ORDER_ACCEPT', '', null].map(PushMessageType.fromType).map(({ name }) => name))
    .toEqual(['cgOrderAccept', 'unknown', 'unknown', 'unknown'])
  expect(['CG', 'cr', 'admin', 2].map(getUserRoleSafely)).toEqual(['cg', 'cr', 'guest', 'guest'])
  expect([2, 7, null].map(CgLevel.fromLevel)).toEqual([CgLevel.level2, CgLevel.noLevel, CgLevel.noLevel])
})

it('takes the first benefit that either id or title names', () => {
  expect(MoreBenefit.getMoreBenefit(9, '节日关怀')).toBe(MoreBenefit.holidayCare)
  expect(MoreBenefit.getMoreBenefit(1, '节日关怀')).toBe(MoreBenefit.orderAssistant)
  expect(MoreBenefit.getMoreBenefit(0, null)).toBe(MoreBenefit.setEmergencyContact)
  expect(MoreBenefit.getMoreBenefit(null, null)).toBeNull()
})
