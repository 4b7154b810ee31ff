import { expect, it } from 'vitest'

import { flag, list, looseText, oneOf, optional, readableItems, text, whole, withDefault } from './readers'
import { type Read, record, type Sent } from './record'

const Item = record({ item_id: whole, unit_2_price: optional(whole) })
const Order = record({
  order_id: whole, note: optional(text), state_name: withDefault(text, 'open'), items: list(Item), seen_by: readableItems(Item),
})

it('reads the names of the wire into those of the app, at every depth', () => {
  const order: Read<typeof Order> = Order.read({
    order_id: 12, items: [{ item_id: 7.9, unit_2_price: 3 }], seen_by: [{ item_id: 'x' }, 5, { item_id: 2 }], extra: true,
  })
  expect(order).toEqual({
    orderId: 12, note: null, stateName: 'open', items: [{ itemId: 7, unit2Price: 3 }], seenBy: [{ itemId: 2, unit2Price: null }],
  })
  expect(looseText.read(5)).toBe('5')
})

it.each<[string, unknown]>([
  ['items.0.item_id', { order_id: 1, items: [{ item_id: '7' }], seen_by: [] }],
  ['order_id', { items: [], seen_by: [] }],
  ['items', { order_id: 1, items: {}, seen_by: [] }],
  ['', []],
  ['', null],
])('refuses a record for its "%s" and tells only that', (place, json) => {
  expect(() => Order.read(json)).toThrow(new RegExp(`^unreadable: ${place}$`))
})

it('sends the very names that the server uses, and nothing that is none', () => {
  const Answers = record({
    capable_lift_heavy_90kg: flag, has_eldery_care_experience_age55: flag, client_type: withDefault(text, 'android'),
    role: oneOf(['cr', 'cg']), dialect_speaks: optional(text), degree_detail: optional(text), days: list(record({ day_id: whole })),
  })
  const answers: Sent<typeof Answers> = {
    capableLiftHeavy90kg: false, hasElderyCareExperienceAge55: true, role: 'cg', degreeDetail: null, days: [{ dayId: 0 }],
  }
  expect(JSON.parse(JSON.stringify(Answers.write(answers)))).toEqual({
    capable_lift_heavy_90kg: false, has_eldery_care_experience_age55: true, client_type: 'android', role: 'cg', days: [{ day_id: 0 }],
  })
})
