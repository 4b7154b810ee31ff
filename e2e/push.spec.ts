import { caregiver, careReceiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { comeBack, expect, expectPage, giveAccount, pressBack, test } from './app'
import { press, tap } from './hand'

test('the phone tells of each step of an order, and the pages follow', async ({ phone, platform }) => {
  await platform.next({ path: '/api/v1/notifications/message-push/register-device', refuse: '设备暂时无法注册' })
  const front = await phone('cr')
  const page = front.page()
  await expect(page.getByText('设备暂时无法注册')).toBeVisible()
  await expect(async () => {
    await comeBack(front)
    expect(Object.values((await platform.state()).devices)).toEqual([{ uuid: careReceiver.uuid, role: 'cr' }])
  }, 'whoever is back from another app gets messages').toPass()
  // The server knows the phone now, but its answer may still be on the way.
  await page.waitForFunction(() => localStorage.getItem('device.receiving') === 'yes')

  const orderId = await platform.visit({ service_type: 1, task_id: 2 })
  await platform.push(careReceiver.uuid, { msg_type: 'cg_order_start', order_id: orderId, service_type: 1 })
  await expect(front.getByRole('button', { name: '陪诊就医订单进行中' })).toBeVisible()
  await tap(page.getByRole('button', { name: '订单开始' }))
  await expectPage(front, 'cr_order_progress')

  await platform.push(careReceiver.uuid, { msg_type: 'cg_arrived_home', order_id: orderId })
  await tap(page.getByRole('button', { name: '照护师前往用户家已抵达' }))
  await platform.push(careReceiver.uuid, { msg_type: 'cg_arrived_hospital', order_id: orderId })
  await expect(front.getByText('照护师已抵达医院')).toBeVisible()
  await tap(front.getByRole('button', { name: '我知道了' }))
  await page.waitForTimeout(1000) // an older message would have opened by now
  await pressBack(page)
  await expectPage(front, 'cr_home')

  await tap(front.getByRole('button', { name: '我的', exact: true }))
  await tap(front.getByRole('button', { name: '退出登录' }))
  await tap(front.getByRole('button', { name: '确定' }))
  await expectPage(front, 'guest_home')
  await platform.push(careReceiver.uuid, { msg_type: 'cg_arrived_home', order_id: orderId })
  await page.waitForTimeout(1000) // the message would have appeared by now
  await expect(page.getByRole('button', { name: '照护师前往用户家已抵达' })).toHaveCount(0)
})

test('what a lost message would have told is there as soon as somebody looks', async ({ phone, platform }) => {
  const orderId = await platform.visit({ service_type: 1 })
  const family = await phone('cr')
  const helper = await phone('cg', routes.cg_order_detail.at({ orderId: String(orderId) }))
  await expect(helper.getByText('请及时开始订单')).toBeVisible()
  await platform.change({ lostPushes: ['cr_order_cancellation'] })
  await press(family, '订单详情')
  await press(family, '取消订单')
  await press(family, '确定取消')
  await expect(family.getByText('已取消')).toBeVisible()
  await comeBack(helper)
  await expect(helper.getByText('已取消')).toBeVisible()
  await expect(helper.getByText('请及时开始订单')).toHaveCount(0)

  await press(family, '返回')
  await expect(family.getByText('已取消')).toBeVisible()
  await platform.visit({ service_type: 3, task_id: 2 })
  await comeBack(family)
  await expect(family.getByRole('button', { name: /订单进行中$/ })).toBeVisible()
})

test('messages close nothing, and wait for who is writing', async ({ phone, platform }) => {
  const orderId = await platform.visit({ service_type: 1, task_id: 10 })
  const [family, helper] = [await phone('cr'), await phone('cg')]
  await press(helper, '回到进行中订单')
  await press(helper, '异常反馈')
  await helper.getByLabel('请描述异常').fill('电梯停运')
  await press(family, '陪诊就医订单进行中')
  await tap(family.getByRole('link', { name: '结束订单' }))
  await tap(family.getByRole('link', { name: '异常反馈' }))
  await family.getByLabel('请描述异常').fill('还没有到')

  const fee = { kind: 'fee', expense: '打车费', amount: 35.5, expense_request_status: 1, created_at: '2026-01-01T08:00:00' }
  await platform.change({ orders: { [orderId]: { requests: { 1: fee } } } })
  await platform.push(careReceiver.uuid, { msg_type: 'cg_payment_authorization_request', order_id: orderId, request_id: 1, amount: 35.5 })
  await expect(family.page().getByRole('button', { name: '费用授权请求' })).toBeVisible()
  await family.page().waitForTimeout(1000) // the request would have opened by now
  await expect(family.getByLabel('请描述异常')).toHaveValue('还没有到')
  await press(family, '关闭')
  await expect(family.getByText('¥35.50').first()).toBeVisible()

  await platform.push(caregiver.uuid, { msg_type: 'cr_payment_authorization_result', order_id: orderId, request_id: 1, expense_request_status: 2 })
  await tap(helper.page().getByRole('button', { name: '费用授权结果' }))
  await helper.page().waitForTimeout(1000)
  await expect(helper.getByLabel('请描述异常')).toHaveValue('电梯停运')
})

test('a call for help gets through, whatever comes in between', async ({ phone, platform }) => {
  await platform.change({ update: { has_update: true, force_update: true } })
  const front = await phone('cr')
  const page = front.page()
  await expect(front.getByRole('button', { name: '立即升级' })).toBeVisible()
  await expect.poll(async () => Object.keys((await platform.state()).devices)).toHaveLength(1)
  await press(front, '紧急呼叫')
  await expect(front.getByText(/^将于 \d+ 秒后/)).toBeVisible()

  const orderId = await platform.visit({ service_type: 1, task_id: 2 })
  await platform.push(careReceiver.uuid, { msg_type: 'cg_order_start', order_id: orderId, service_type: 1 })
  await tap(page.getByRole('button', { name: '订单开始' }))
  await platform.change({ accounts: { [careReceiver.uuid]: { token: null } } })
  await platform.push(careReceiver.uuid, { msg_type: 'cg_set_out_home', order_id: orderId })
  await expect(page.getByRole('alert').last()).toHaveText('登录已过期，请重新登录')
  await tap(page.getByRole('dialog', { name: '电话' }).getByRole('button'))

  await expectPage(front, 'login_account')
  await giveAccount(front, 'cr')
  await expectPage(front, 'cr_order_progress')
})
