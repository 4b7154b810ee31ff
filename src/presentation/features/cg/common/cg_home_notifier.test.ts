import { expect, it } from 'vitest'

import { ApiService } from '@/core/network/api_service'
import { RequestWrapper } from '@/core/network/request_wrapper'
import { CgMainHomeResponse } from '@/data/cg/home/cg_home_records'
import { CgMainHomeRepository } from '@/data/cg/home/cg_main_home_repository'
import { PushMessage } from '@/data/share/push/push_records'
import { OrderInProgressNotifier } from '@/presentation/common/order/order_in_progress_provider'

import { CgHomeStateNotifier } from './cg_home_notifier'
import { canTakeOrders } from './open_tasks'

/** A home page whose server answers with `data`. At first, order 7 is running. */
function homeWith(data: object) {
  const rawRequest = async () => ({ statusCode: 200, statusMessage: 'OK', data })
  const runningOrder = new OrderInProgressNotifier()
  runningOrder.setOrderInProgress(7, '洗澡助浴')
  const repository = new CgMainHomeRepository(new RequestWrapper(new ApiService({ rawRequest })), 'anna')
  return { home: new CgHomeStateNotifier(repository, runningOrder), runningOrder }
}

it.each([
  ['another order', { success: true, data: { order_id: 12, service_name: '陪诊就医' } }, 12, 12],
  ['no order', { success: true }, 0, 0],
  ['a refusal', { success: false, message: '系统维护中' }, null, 7],
  ['an unreadable order', { success: true, data: { order_id: '12' } }, null, 7],
])('a check that answers %s', async (_, answer, found, running) => {
  const { home, runningOrder } = homeWith(answer)
  expect((await home.checkOrderProgress())?.orderId ?? null).toBe(found)
  expect(runningOrder.state.orderId).toBe(running)
})

it('only the end of the running order ends it', () => {
  const { home, runningOrder } = homeWith({})
  const hear = (msg_type: string, order_id: number) => {
    home.handlePushMessage(PushMessage.read({ msg_type, order_id }))
    return runningOrder.state.orderId
  }
  expect(hear('cr_order_cancellation', 9)).toBe(7)
  expect(hear('cr_payment_authorization_result', 7)).toBe(7)
  expect(hear('cr_order_complete', 7)).toBe(0)
})

it.each([
  [true, { onboarding_status: true }],
  [true, { onboarding_status: true, task: { list: [{ completeness_score: 100 }, {}] } }],
  [false, { onboarding_status: true, task: { list: [{ completeness_score: 100 }, { completeness_score: 90 }] } }],
  [false, { task: { list: [] } }],
])('may take orders: %s with %j', (may, home) => {
  expect(canTakeOrders(CgMainHomeResponse.read(home))).toBe(may)
})
