import { careReceiver } from '../sandbox/scene/accounts'
import { expect, expectPage, pressBack, test } from './app'
import { tap } from './hand'

test('the phone tells of each step of an order, and the pages follow', async ({ phone, platform }) => {
  await platform.next({ path: '/api/v1/notifications/message-push/register-device', refuse: '设备暂时无法注册' })
  const front = await phone('cr')
  const page = front.page()
  await expect(page.getByText('设备暂时无法注册')).toBeVisible()
  await tap(front.getByRole('button', { name: '我的', exact: true }))
  await tap(front.getByRole('button', { name: '首页', exact: true }))
  await expect.poll(async () => Object.values((await platform.state()).devices), 'the next arrival tries again')
    .toEqual([{ uuid: careReceiver.uuid, role: 'cr' }])

  const orderId = await platform.visit({ service_type: 1, task_id: 2 })
  await platform.push(careReceiver.uuid, { msg_type: 'cg_order_start', order_id: orderId, service_type: 1 })
  await expect(front.getByRole('button', { name: '陪诊就医订单进行中' })).toBeVisible()
  await tap(page.getByRole('button', { name: '订单开始' }))
  await expectPage(front, 'cr_order_progress')

  await platform.push(careReceiver.uuid, { msg_type: 'cg_arrived_home', order_id: orderId })
  await tap(page.getByRole('button', { name: '照护师前往用户家已抵达' }))
  await tap(front.getByRole('button', { name: '我知道了' }))
  await pressBack(page)
  await expectPage(front, 'cr_home')

  await tap(front.getByRole('button', { name: '我的', exact: true }))
  await tap(front.getByRole('button', { name: '退出登录' }))
  await tap(front.getByRole('button', { name: '确定' }))
  await expectPage(front, 'guest_home')
  await platform.push(careReceiver.uuid, { msg_type: 'cg_arrived_home', order_id: orderId })
  await page.waitForTimeout(1000) // as long as it would take to show
  await expect(page.getByRole('button', { name: '照护师前往用户家已抵达' })).toHaveCount(0)
})
