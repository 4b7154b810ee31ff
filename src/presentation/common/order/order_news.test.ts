import { expect, it } from 'vitest'

import { PushMessage } from '@/data/share/push/push_records'

import { OrderNewsNotifier } from './order_news'

/** The news that the person still has to be told after these messages. */
function unread(...types: string[]) {
  const news = new OrderNewsNotifier()
  for (const msg_type of types) news.add(PushMessage.read({ msg_type, order_id: 7 }))
  return news.state.list
}

it.each([
  ['where the caregiver was before', ['cg_arrived_home', 'cg_arrived_hospital'], ['cg_arrived_hospital']],
  ['how the time stood before', ['cr_order_service_end_reminder', 'cr_order_overtime_reminder'], ['cr_order_overtime_reminder']],
  ['nothing of another subject', ['cg_arrived_home', 'cr_order_overtime_reminder'], ['cg_arrived_home', 'cr_order_overtime_reminder']],
  ['no answer', ['cr_payment_authorization_result', 'cr_convert_authorization_result'],
    ['cr_payment_authorization_result', 'cr_convert_authorization_result']],
])('news replace %s', (_, types, left) => {
  expect(unread(...types).map(({ message }) => message.msgType)).toEqual(left)
})

it('a page that was opened later gives news the same name, so that they are told once', () => {
  expect(unread('cg_arrived_home', 'cg_order_overtime_reminder').at(-1)!.cause).toBe(unread('cg_order_overtime_reminder')[0]!.cause)
})
