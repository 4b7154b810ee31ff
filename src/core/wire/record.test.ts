import { expect, it } from 'vitest'

import { list, looseText, looseWhole, optional, readableItems, text, whole, withDefault } from './readers'
import { type Read, record, toWire } from './record'

const Item = record({ item_id: whole, unit_2_price: optional(looseWhole) })
const Order = record({
  order_id: looseWhole, note: optional(text), state_name: withDefault(text, 'open'), items: list(Item), seen_by: readableItems(Item),
})

it('reads the names of the wire into those of the app, at every depth, and writes them back', () => {
  const order: Read<typeof Order> = Order.read({
    order_id: '12', items: [{ item_id: 7.9, unit_2_price: '3' }], seen_by: [{ item_id: 'x' }, 5, { item_id: 2 }], extra: true,
  })
  expect(order).toEqual({
    orderId: 12, note: null, stateName: 'open', items: [{ itemId: 7, unit2Price: 3 }], seenBy: [{ itemId: 2, unit2Price: null }],
  })
  expect(toWire({ orderId: 12, note: undefined, emergencyContact: { phoneNumber: null }, dayList: [{ startTime: 'x' }] })).toEqual({
    order_id: 12, emergency_contact: { phone_number: null }, day_list: [{ start_time: 'x' }],
  })
})

it('refuses a record with one value of another kind', () => {
  expect(() => Order.read({ order_id: 1, items: [{ item_id: '7' }], seen_by: [] })).toThrow()
  expect(() => Order.read([])).toThrow()
  expect(looseText.parse(5)).toBe('5')
})
