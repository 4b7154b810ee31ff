import { caregiver, careReceiver } from '../sandbox/scene/accounts'
import { expect, expectPage, setDevice, signIn, test } from './app'
import { tap } from './hand'

test('a care receiver sees what is theirs, and the next person nothing of it', async ({ page, front, platform }) => {
  await signIn(front, 'cr')
  await expect(front.getByText('王淑芬')).toBeVisible()
  const balance = front.getByText('当前余额：')
  await expect(balance).toHaveText('当前余额：****')
  await tap(front.getByRole('button', { name: '显示余额' }))
  await expect(balance).toHaveText('当前余额：1286.50')
  await expect(front.getByText('王淑芬'), 'dark on the ground that comes with scrolling').toHaveCSS('color', 'rgb(25, 29, 19)')

  await tap(front.getByRole('button', { name: '消息通知' }))
  await expect(front.getByRole('heading', { name: '消息盒子' })).toBeVisible()
  const message = front.getByRole('button', { name: '社区健康讲座报名开始' })
  await tap(message)
  await expect(front.getByText('讲座免费，名额有限')).toBeVisible()
  await tap(message)
  await expect(front.getByText('讲座免费，名额有限')).toBeHidden()
  await tap(front.getByRole('button', { name: '返回' }))

  await tap(front.getByRole('button', { name: '我的', exact: true }))
  await tap(front.getByRole('button', { name: '退出登录' }))
  await tap(front.getByRole('button', { name: '确定' }))
  await expectPage(front, 'guest_home')

  await platform.change({ accounts: { [caregiver.uuid]: { registeredAs: ['cr', 'cg'] } } })
  const path = '/api/v1/user/main/cr/home'
  await platform.next({ path, delay: 1000 })
  await signIn(front, 'cr', caregiver)
  await expect(front.getByText('欢迎回来')).toBeVisible()
  await expect(page.getByText(/王淑芬|1286.50/)).toHaveCount(0)
  await expect(front.getByText('暂无订单')).toBeVisible()
  await expect(balance).toHaveText('当前余额：****')

  await tap(front.getByRole('button', { name: '我的', exact: true }))
  await tap(front.getByRole('button', { name: '切换用户' }))
  await tap(front.getByRole('button', { name: '照顾师登录' }))
  await tap(front.getByRole('button', { name: '确定' }))
  await expectPage(front, 'login_main')
  await expect(page.locator('html')).toHaveAttribute('data-theme', 'cg')
})

test('the home page follows what the caregiver does', async ({ phone, platform, browser }) => {
  const orderId = await platform.visit({ service_type: 6 })
  const front = await phone('cr')
  const page = front.page()
  const running = front.getByRole('button', { name: '上门检查订单进行中' })
  await expect(front.getByText('已接单')).toBeVisible()
  await expect(running).toHaveCount(0)
  await expect.poll(async () => Object.keys((await platform.state()).devices)).toHaveLength(1)

  const other = await browser.newContext()
  const tell = async (status: number, msg_type: string) => {
    await platform.change({ orders: { [orderId]: { status } } })
    const step = { uuid: caregiver.uuid, role: 'cg', order_id: orderId, msg_type }
    const path = '/platform/cg/api/v1/notifications/message-push/send-notification'
    await other.request.post(`${path}?space=${platform.space}`, { data: step })
  }
  await tell(3, 'cg_order_start')
  await expect(running).toBeVisible()
  await expect(front.getByText('进行中', { exact: true })).toBeVisible()
  await tell(4, 'cg_order_complete')
  await expect(running).toHaveCount(0)
  await expect(front.getByText('已完成')).toBeVisible()
  await tap(page.getByRole('button', { name: '订单完成' }))
  await expectPage(front, 'cr_order_detail')
  await expect(page.locator('[data-page=cr_order_detail]')).toHaveCount(1)
  await other.close()
})

test('without the home record there is still help, and a way to try again', async ({ phone, platform }) => {
  await platform.change({ crHomes: { [careReceiver.uuid]: { my_health: { tips: [1] } } } })
  const front = await phone('cr')
  const page = front.page()
  await expect(front.getByText('加载失败')).toBeVisible()
  await expect(front.getByText('暂无健康数据')).toHaveCount(0)

  const call = front.getByRole('button', { name: '紧急呼叫' })
  await tap(call)
  await tap(front.getByRole('button', { name: '立即呼叫120' }))
  await tap(page.getByRole('dialog', { name: '电话' }).getByRole('button'))
  await setDevice(page, { 'app.tel': 'missing' })
  await tap(call)
  await tap(front.getByRole('button', { name: '立即呼叫120' }))
  await expect(page.getByText('无法打开拨号应用')).toBeVisible()

  await platform.change({ crHomes: { [careReceiver.uuid]: { my_health: { tips: ['多喝水'] } } } })
  await tap(front.getByRole('button', { name: '重新加载' }))
  await expect(front.getByText('多喝水')).toBeVisible()
})

test('help is at hand without scrolling, during a visit and with large text too', async ({ phone, platform }) => {
  await platform.visit({ service_type: 1, task_id: 10 })
  const front = await phone('cr')
  const page = front.page()
  await page.setViewportSize({ width: 360, height: 592 })
  await page.addStyleTag({ content: ':root { text-size-adjust: 200% !important }' })
  await expect(front.getByText('我的健康')).toBeVisible()
  await expect(front.getByRole('button', { name: '陪诊就医订单进行中' })).toBeVisible()
  expect(await front.getByRole('button', { name: '紧急呼叫' }).evaluate((call) => {
    const { left, right, top, bottom } = call.getBoundingClientRect()
    return [top + 1, bottom - 1].every((y) => call.contains(document.elementFromPoint((left + right) / 2, y)))
  })).toBe(true)
})

test('the message box is pulled down for news', async ({ phone, platform }) => {
  const front = await phone('cr')
  const page = front.page()
  await platform.next({ path: '/api/v1/user/services/message/cr', refuse: '系统维护中' })
  await tap(front.getByRole('button', { name: '消息通知' }))
  await expect(front.getByText('加载失败：系统维护中')).toBeVisible()
  await tap(front.getByRole('button', { name: '重新加载' }))
  await expect(front.getByText('社区健康讲座报名开始')).toBeVisible()

  await platform.change({ notifications: { [careReceiver.uuid]: [{ id: 9, title: '明天停水，请提前准备' }] } })
  const finger = await page.context().newCDPSession(page)
  for (const y of [200, 240, 300, 360, 420]) {
    const type = y === 200 ? 'touchStart' : 'touchMove'
    await finger.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: 200, y }] })
  }
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await expect(front.getByText('明天停水，请提前准备')).toBeVisible()
  await expect(front.getByText('社区健康讲座报名开始')).toHaveCount(0)
})

test('notifications are asked for once, and an account is deleted by people only', async ({ page, front, platform }) => {
  await setDevice(page, { notifications: 'notAsked' })
  await signIn(front, 'cr')
  await tap(front.getByRole('button', { name: '同意', exact: true }))
  await tap(page.getByRole('dialog', { name: '发送通知' }).getByRole('button', { name: '可以' }))
  await setDevice(page, { notifications: 'notAsked' })

  const tab = (name: string) => tap(front.getByRole('button', { name, exact: true }))
  await tab('我的')
  await tap(front.getByRole('button', { name: '注销用户' }))
  await tap(front.getByRole('button', { name: '注销账户' }))
  await expect(front.getByText('您的账户目前没有变化')).toBeVisible()
  await tap(front.getByRole('button', { name: '联系我们' }))
  await expectPage(front, 'guest_contact_us')
  await tap(front.getByRole('button', { name: '返回' }))
  await tab('首页')
  await expect.poll(async () => (await platform.asked('version/check')).length, 'the question would follow').toBe(3)
  await expect(page.getByRole('dialog')).toHaveCount(0)
})
