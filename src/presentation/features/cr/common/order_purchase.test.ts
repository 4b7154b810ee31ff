import { expect, it } from 'vitest'

import { toServerTime } from '@/core/utils/date_texts'

import { purchaseOf } from './order_purchase'

const inMinutes = (minutes: number) => toServerTime(new Date(Date.now() + minutes * 60_000))

it.each([
  ['an appointment that has passed', -300, -5, '预约时间已过，请重新下单'],
  ['the shortest one', -60, -1, '预约时间已过，请重新下单'],
  ['an appointment to come', -300, 5, false],
  ['a visit as soon as possible', -60, -2, false],
  ['an order without a time', -300, null, false],
])('%s', (_, ordered, start, obstacle) => {
  expect(purchaseOf({
    serviceName: '洗澡助浴', totalPrice: 178, orderTime: inMinutes(ordered), orderScheduleStartTime: start === null ? null : inMinutes(start),
  })).toEqual({ name: '洗澡助浴', amount: 178, obstacle })
})
