import { expect, it } from 'vitest'

import { ApiService } from '@/core/network/api_service'
import { RequestWrapper } from '@/core/network/request_wrapper'
import { Scope } from '@/core/state/scope'
import { CRHomeRepository } from '@/data/cr/home/cr_home_repository'
import { PushMessage } from '@/data/share/push/push_records'
import { OrderInProgressNotifier, orderInProgressProvider } from '@/presentation/common/order/order_in_progress_provider'
import { authProvider } from '@/session/auth_provider'
import { guestUser } from '@/session/user_entity'

import { CRHomeStateNotifier } from './cr_home_notifier'

/** The home page while order 7 is running. `answer` is what the server says when the page asks for the running order. */
function homeWith(answer: () => Promise<object>) {
  const rawRequest = async () => ({ statusCode: 200, statusMessage: 'OK', data: await answer() })
  const runningOrder = new OrderInProgressNotifier()
  runningOrder.setOrderInProgress(7, '上门检查')
  const repository = new CRHomeRepository(new RequestWrapper(new ApiService({ rawRequest })), 'anna')
  return { home: new CRHomeStateNotifier(repository, runningOrder), runningOrder }
}

const found = (data: unknown) => ({ code: 200, success: true, message: '操作成功', data })

it.each([
  ['another order', found({ order_id: 12.9, order_name: '陪诊就医' }), 12, '陪诊就医'],
  ['no order', found({ order_id: null }), 0, ''],
  ['a refusal, whatever it carries', { ...found({ order_id: 0 }), code: 500, success: false }, 7, '上门检查'],
  ['an order id of the wrong kind', found({ order_id: '12' }), 7, '上门检查'],
  ['nothing', found(null), 7, '上门检查'],
])('a check that answers %s', async (_, answer, orderId, serviceName) => {
  const { home, runningOrder } = homeWith(async () => answer)
  await home.checkOrderProgress()
  expect(runningOrder.state).toEqual({ orderId, serviceName })
})

it.each([
  [{ msg_type: 'cg_order_start', order_id: 88, service_type: 1 }, 88, '陪诊就医'],
  [{ msg_type: 'cg_order_start', order_id: 88, service_type: 99 }, 88, ''],
  [{ msg_type: 'cg_order_complete', order_id: 7 }, 0, ''],
  [{ msg_type: 'cg_order_abnormal_termination', order_id: 7 }, 0, ''],
  [{ msg_type: 'cg_order_accept', order_id: 88 }, 7, '上门检查'],
  [{ order_id: 88 }, 7, '上门检查'],
])('the message %j makes order %i the running one', (message, orderId, serviceName) => {
  const { home, runningOrder } = homeWith(async () => found(null))
  home.handlePushMessage(PushMessage.read(message))
  expect(runningOrder.state).toEqual({ orderId, serviceName })
})

it('a check from before the message does not undo it', async () => {
  const { home, runningOrder } = homeWith(async () => found({ order_id: 7 }))
  const check = home.checkOrderProgress()
  home.handlePushMessage(PushMessage.read({ msg_type: 'cg_order_complete', order_id: 7 }))
  await check
  expect(runningOrder.state.orderId).toBe(0)
})

it('the next person has no part in the running order of the last one', () => {
  const scope = new Scope()
  const enter = (uuid: string) => scope.read(authProvider.notifier)['update']({ user: { ...guestUser, uuid } })
  enter('anna')
  scope.read(orderInProgressProvider.notifier).setOrderInProgress(7, '上门检查')
  enter('ben')
  expect(scope.read(orderInProgressProvider).orderId).toBe(0)
})
