import { beforeEach, expect, it } from 'vitest'

import { caregiver, careReceiver } from '../scene/accounts'
import { newSpace } from '../scene/new_space'
import type { Store } from '../space'
import { arrange } from './arrange'
import { answer, ask } from './orders'
import { charge, checkPaymentPassword } from './payments'
import { clockOf, complete, overtimeOf, tripOf } from './visits'

let store: Store
beforeEach(() => {
  ({ store } = newSpace())
})

it('a check-up goes on as an accompaniment once the care receiver has agreed', () => {
  const id = arrange(store, { service_type: 6, task_id: 21 })
  const order = store.orders[id]!
  const requestId = ask(store, id, { kind: 'conversion', amount: 298, hospital_id: 3201001, subject_name: '骨科' })
  expect(() => complete(store, id, order, 22), 'not due yet').toThrow('该任务已完成')
  answer(store, id, requestId)
  expect(complete(store, id, order, 21)).toBe('refresh_task_list')
  expect(order.visit?.tasks).toEqual([2, 4, 21, 5, 8, 10, 23, 17, 19, 20])
  expect(order.form).toMatchObject({ hospital_id: 3201001, subject_name: '骨科' })
  for (const task of [5, 8, 10, 23, 17, 19, 20]) complete(store, id, order, task)
  expect(order).toMatchObject({ status: 4, complete_type: '正常结束' })
})

it('the clock runs from the hospital on, and every hour beyond it costs', () => {
  const order = store.orders[arrange(store, { service_type: 1, task_id: 10, ends_in: -3700 })]!
  expect(clockOf(order)).toMatchObject({ code: 'overtime', hours: 2 })
  expect(overtimeOf(order)).toMatchObject({ hours: 2, price: 160 })
  expect(clockOf(store.orders[arrange(store, { service_type: 3, task_id: 13 })]!).code).toBe('pending')
})

it('a fee is paid once, from the wallet only after the password', () => {
  const id = arrange(store, { service_type: 1, task_id: 10 })
  const requestId = ask(store, id, { kind: 'fee', expense: '打车费', amount: 35.5 })
  const bill = { kind: 'consent', id: requestId, uuid: careReceiver.uuid, amount: 35.5, subject: '打车费', payment_id: 1 } as const
  expect(() => charge(store, bill)).toThrow('请先验证付款密码')
  checkPaymentPassword(store, careReceiver.uuid, '246810')
  charge(store, bill)
  expect(() => charge(store, bill)).toThrow('该申请已处理')
  expect(store.wallets[careReceiver.uuid]?.balance).toBe(1251)
  expect(store.orders[id]).toMatchObject({ cg: caregiver.uuid, requests: { [requestId]: { expense_request_status: 2 } } })
  expect(tripOf(store.orders[id]!)).toBeUndefined()
})
