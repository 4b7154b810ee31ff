import { expect, it } from 'vitest'

import type { CrOrderInfoResponse } from '@/data/cr/order/cr_order_info_records'
import { ServiceType } from '@/domain/service_type'
import { type Section, sectionsOf } from '@/presentation/features/cr/order_form/order_sections'

import { careReceiver } from '../scene/accounts'
import { forms } from '../scene/market'
import { newSpace } from '../scene/new_space'
import type { OrderOptions } from '../scene/order_options'
import type { OrderForm } from '../scene/orders'
import { book, cancel } from './orders'
import { charge, settle } from './payments'
import { priceOf } from './price'

const { uuid } = careReceiver
const form = (rest: Partial<OrderForm>): OrderForm => ({ cr_id: 1, price_related_info: {}, ...rest })
const wanting = (discount_used: number) => ({ price_related_info: { discount_used } })

it.each<[string, Partial<OrderForm>, number]>([
  ['the price for members', { service_id: 1 }, 268],
  ['no price for members', { service_id: 6 }, 99],
  ['a free visit, with what was chosen besides', { service_id: 1, checkup_accompany_used: true, ancillary_option_ids: [102] }, 50],
  ['what is paid by consent later', { service_id: 3, ancillary_option_ids: [111, 113] }, 168],
  ['days with night hours', {
    service_id: 2, service_days: 3, daily_start_time: '20:00', daily_service_period_ids: { period_id: 21 }, daily_care_option_ids: [202],
  }, 3 * (199.5 + 20 + 2 * 30)],
  ['the whole day, which has no night', { service_id: 5, service_days: 1, daily_start_time: '20:00', daily_service_period_ids: { period_id: 53 } }, 798],
  ['a discount, up to the balance', { service_id: 1, ...wanting(500) }, 218],
  ['no discount beside a free visit', { service_id: 1, checkup_accompany_used: true, ancillary_option_ids: [102], ...wanting(50) }, 50],
])('reckons with %s', (_, rest, total) => {
  const { total_price, details } = priceOf(newSpace().store, uuid, form(rest))
  expect(total_price).toBe(total)
  expect(details.reduce((sum, { price }) => sum + (price ?? 0), 0)).toBeCloseTo(total)
})

const choicesOf: Partial<Record<Section, keyof OrderOptions>> = {
  pickUpDropOff: 'transportation_home', careReceiverMore: 'check_options', dailyCare: 'daily_care_options',
  dailyActivity: 'daily_activity_options', dailyPeriod: 'daily_service_periods', ancillary: 'ancillary_options',
}

it.each(ServiceType.values)('offers $label, with all that its form asks for, and prepares caregivers for it', ({ id, label }) => {
  const { store } = newSpace()
  expect(priceOf(store, uuid, form({ service_id: id })).details[0]).toMatchObject({ name: label })
  expect(Object.values(store.courses).map(({ relative_service }) => relative_service)).toContain(label)
  expect(forms.map(({ service_id }) => service_id)).toContain(id)
  for (const section of sectionsOf({ serviceId: id } as CrOrderInfoResponse)) {
    const choices = choicesOf[section]
    if (choices) expect(store.orderOptions[id]?.[choices], `a form with "${section}"`).toBeTruthy()
  }
})

it('takes the money of an order once, by whichever way, and gives back what it used up', () => {
  const { store } = newSpace()
  const wallet = store.wallets[uuid]!
  const id = book(store, uuid, form({ service_id: 1, ...wanting(50) }))
  const bill = { kind: 'order' as const, id, uuid, amount: 218, subject: '陪诊就医' }

  expect(() => charge(store, { ...bill, payment_id: 1 }, '111111')).toThrow('付款密码错误')
  const { trade_no } = charge(store, { ...bill, payment_id: 2 })
  expect(store.orders[id]!.status, 'Alipay has not paid yet').toBe(6)
  charge(store, { ...bill, payment_id: 1 }, '246810')
  expect(() => settle(store, trade_no!)).toThrow('已支付')
  expect([store.orders[id]!.status, wallet.balance, wallet.discount_balance]).toEqual([1, 1068.5, 0])
  cancel(store, id)
  expect(wallet.discount_balance).toBe(50)
})
