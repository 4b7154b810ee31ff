import type { Locator } from '@playwright/test'

import { type Account, caregiver, newCaregiver, otherCareReceiver } from '../sandbox/scene/accounts'
import type { Store } from '../sandbox/space'
import { routes } from '../src/presentation/routes'
import { expect, expectPage, pressBack, setDevice, test } from './app'
import { tap, tapTwice } from './hand'

type Phone = (role: 'cr' | 'cg', at?: string, account?: Account) => Promise<Locator>

const button = (front: Locator, name: string) => front.getByRole('button', { name, exact: true })
const ready = (uuid: string) => ({ caregivers: { [uuid]: { tasks: { 1: 100, 2: 100, 3: 100 } } } })

/** Opens the market on a phone that lets the app know where it is. */
async function openMarket(phone: Phone, account = caregiver): Promise<Locator> {
  const front = await phone('cg', routes.cg_home.at(), account)
  await setDevice(front.page(), { location: 'granted' })
  await tap(button(front, '接单'))
  return front
}

const openFirst = (front: Locator) => tap(button(front, '查看更多').first())

const startAndOpen = async (front: Locator) => {
  await tap(button(front, '继续默认'))
  await tap(button(front, '开始接单'))
  await openFirst(front)
}

const taken = ({ orders }: Store, status = 2) => Object.entries(orders)
  .filter(([, order]) => order.cr === otherCareReceiver.uuid && order.cg && order.status === status)
  .map(([id, { cg }]) => ({ id, cg }))

test('order-taking settings are kept as chosen, and stay on the page when the server says no', async ({ phone, platform }) => {
  const front = await phone('cg', routes.cg_mine.at())
  const choose = async (service: string, distance: string) => {
    await tap(button(front, '接单设置'))
    await tap(button(front, service))
    await tap(front.getByRole('radio', { name: distance }))
    await tap(button(front, '确认'))
  }
  const chosen = async () => {
    const [services, distances] = (await platform.state()).caregivers[caregiver.uuid]!.orderSettings
      .map(({ items }) => items!.filter(({ select_state }) => select_state).map(({ name }) => name))
    return [services!.includes('喘息服务'), distances]
  }
  await choose('喘息服务', '不限距离')
  await expect(front.page().getByText('设置成功')).toBeVisible()
  await expectPage(front, 'cg_mine')
  expect(await chosen()).toEqual([true, ['不限距离']])

  await platform.next({ path: '/api/v1/orders/cg/settings/taking_order/update', refuse: '请至少选择一项服务' })
  await choose('喘息服务', '3 公里以内')
  await expect(front.page().getByText('请至少选择一项服务')).toBeVisible()
  await expect(front.getByRole('radio', { name: '3 公里以内' })).toBeChecked()
  await expect(button(front, '喘息服务')).toHaveAttribute('aria-pressed', 'false')
  expect(await chosen()).toEqual([true, ['不限距离']])
})

test('an order is taken from the map, and the care receiver hears of it at once', async ({ phone, platform }) => {
  const receiver = await phone('cr', routes.cr_home.at(), otherCareReceiver)
  const front = await phone('cg')
  await tap(button(front, '接单'))
  await expect(front.getByRole('heading', { name: '权限说明' })).toBeVisible()
  await tap(button(front, '确定'))
  await tap(front.page().getByRole('button', { name: '可以' }))
  const map = front.getByRole('region', { name: '地图' })
  await expect(map.getByRole('button', { name: '我的位置' })).toBeVisible()
  await expect(map.getByRole('button', { name: /^洗澡助浴 \d+\.\d$/ })).toHaveCount(2)

  await tap(button(front, '继续默认'))
  await openFirst(front)
  await expect(button(front, '立即接单')).toBeDisabled()
  await tap(button(front, '返回'))
  await platform.next({ path: '/api/v1/orders/cg/start-accepting', refuse: '接单时间为7:00至22:00' })
  await tap(button(front, '开始接单'))
  await expect(front.page().getByText('接单时间为7:00至22:00')).toBeVisible()
  await tap(button(front, '开始接单'))
  await openFirst(front)
  await expect.poll(async () => Object.keys((await platform.state()).devices)).toHaveLength(2)
  await tap(button(receiver, '我的'))
  await tap(receiver.getByRole('button', { name: '我的订单' }))
  await expect(receiver.getByText('待接单').first()).toBeVisible()
  await tapTwice(button(front, '立即接单'))
  await expect(front.getByRole('heading', { name: '接单成功' })).toBeVisible()
  await tap(button(front, '开始订单'))
  await expectPage(front, 'cg_order_progress')

  await expect(receiver.getByText('已接单'), 'the list follows too').toBeVisible()
  await tap(receiver.page().getByRole('button', { name: '订单被接单' }))
  await expectPage(receiver, 'cr_order_detail')
  await expect(receiver.page().locator('[data-page=cr_order_detail]')).toHaveCount(1)

  await pressBack(front.page())
  await tap(button(front, '确认'))
  await expectPage(front, 'cg_order_progress')
  await platform.next({ path: '/api/v1/orders/cg/check-order', delay: 60_000 }) // the app knows the order already
  await pressBack(front.page())
  await expect(front.getByRole('heading', { name: '继续当前订单' })).toBeVisible()
  const [order, ...others] = taken(await platform.state())
  expect([order?.cg, others]).toEqual([caregiver.uuid, []])
  expect(await platform.asked(`/${order!.id}/take`)).toHaveLength(1)
  expect(await platform.asked('/send-notification')).toHaveLength(1)
})

test('an appointment is found further down the list, and its page follows when it is cancelled', async ({ phone, platform }) => {
  const front = await openMarket(phone)
  await tap(button(front, '预约订单'))
  await tap(button(front, '切换到列表'))
  await tap(button(front, '开始接单'))
  const more = front.getByRole('tabpanel', { name: '预约订单' }).getByRole('button', { name: '查看更多' })
  await expect(more).toHaveCount(20)
  await more.last().scrollIntoViewIfNeeded()
  await expect(more).toHaveCount(40)
  await more.last().scrollIntoViewIfNeeded()
  await expect(more).toHaveCount(45)
  await tap(more.last())
  await tap(button(front, '立即接单'))
  await tap(button(front, '查看订单'))
  await expect(front.getByText('已接单')).toBeVisible()
  await expect(button(front, '回到订单')).toBeVisible()
  await expect(front.getByText('预约订单将在开始时间一小时之前开放')).toBeVisible()

  const [order] = taken(await platform.state())
  await platform.change({ orders: { [order!.id]: { status: 5 } } })
  await platform.push(caregiver.uuid, { msg_type: 'cr_order_cancellation', order_id: Number(order!.id) })
  await expect(front.getByText('已取消')).toBeVisible()
  await expect(button(front, '回到订单')).toHaveCount(0)
})

test('of two caregivers who read the same order, one gets it, and the other sees it go', async ({ phone, platform }) => {
  await platform.change(ready(newCaregiver.uuid))
  const [first, second] = [await openMarket(phone), await openMarket(phone, newCaregiver)]
  const all = second.getByRole('region', { name: '地图' }).getByRole('button', { name: /洗澡助浴|陪诊就医|上门检查/ })
  await expect(all).toHaveCount(4)
  for (const front of [first, second]) await startAndOpen(front)
  await tap(button(first, '立即接单'))
  await expect(first.getByRole('heading', { name: '接单成功' })).toBeVisible()
  await tap(button(second, '立即接单'))
  await expect(second.getByRole('heading', { name: '接单失败' })).toBeVisible()
  await expect(second.getByText('来晚了，该订单已被接单或取消')).toBeVisible()
  await tap(button(second, '返回接单'))
  await expect(all).toHaveCount(3)
  await expect(button(second, '查看更多')).toHaveCount(4)
  expect(taken(await platform.state())).toEqual([{ id: expect.any(String), cg: caregiver.uuid }])
})

test('an order is taken although the answer got lost, and nothing is claimed when nobody can tell', async ({ phone, platform }) => {
  const front = await openMarket(phone)
  const path = '/api/v1/orders/cg/:orderId/take'
  await platform.next({ path, drop: true })
  await startAndOpen(front)
  await tap(button(front, '立即接单'))
  await expect(front.getByRole('heading', { name: '接单失败' })).toBeVisible()
  await tap(button(front, '返回接单'))

  await platform.next({ path, drop: true })
  await platform.next({ path: '/api/v1/orders/cg/my', refuse: '系统维护中' })
  await openFirst(front)
  await tap(button(front, '立即接单'))
  await expect(front.getByText(/订单可能已由您接下/)).toBeVisible()
  await tap(button(front, '返回接单'))

  await platform.next({ path, drop: true })
  await front.page().route(/orders\/cg\/my\?/, (route) => route.fulfill({ json: { code: 200, success: true } }))
  await openFirst(front)
  await tap(button(front, '立即接单'))
  await tap(button(front, '我的订单'))
  await expect(front.getByText('暂无订单')).toBeVisible()
  await front.page().unrouteAll()
  await pressBack(front.page())

  await platform.next({ path, lose: true })
  await openFirst(front)
  await tap(button(front, '立即接单'))
  await expect(front.getByRole('heading', { name: '接单成功' })).toBeVisible()
  const [order] = taken(await platform.state())
  await expect.poll(async () => (await platform.asked('/send-notification')).map(({ body }) => body))
    .toEqual([expect.objectContaining({ order_id: Number(order!.id), msg_type: 'cg_order_accept' })])
})

test('who has tasks to do is led to them, and reads new terms before the first order', async ({ phone, platform }) => {
  const front = await openMarket(phone, newCaregiver)
  await expect(front.getByText('当前无法接单!')).toBeVisible()
  await expect(button(front, '开始接单')).toBeDisabled()
  await tap(button(front, '完成照护基础课程'))
  await expectPage(front, 'cg_my_course')

  await platform.change({ ...ready(newCaregiver.uuid), accounts: { [newCaregiver.uuid]: { pendingTerms: [1, 2] } } })
  await pressBack(front.page())
  await expect(front.getByRole('heading', { name: '重要通知' })).toBeVisible()
  await tap(front.getByText('1/2')) // only for a while after a tap, the browser passes the back button on to the app
  await pressBack(front.page())
  await tap(button(front, '确认'))
  await expect(front.getByText('2/2')).toBeVisible()
  await tap(button(front, '上一个'))
  await tap(button(front, '确认'))
  const path = '/api/v1/terms/batch-agreement'
  await platform.next({ path, refuse: '条款已更新' })
  await tap(button(front, '确认'))
  await expect(front.page().getByText('条款已更新')).toBeVisible()
  await pressBack(front.page())
  await expectPage(front, 'cg_home')

  await tap(button(front, '接单'))
  await tap(button(front, '确认'))
  await tap(button(front, '确认'))
  await expect(front.page().getByText('已确认条款')).toBeVisible()
  await expect(button(front, '开始接单')).toBeEnabled()
  expect((await platform.asked(path)).map(({ body }) => body)).toEqual([1, 2].map(() =>
    expect.objectContaining({ terms_version_id: [1, 2] })))
})

test('orders are there as soon as the phone may tell where it is, and new ones at each arrival', async ({ phone, platform }) => {
  const front = await phone('cg')
  const page = front.page()
  await tap(button(front, '接单'))
  await tap(button(front, '确定'))
  await tap(page.getByRole('button', { name: '不再询问' }))
  await expect(front.getByRole('heading', { name: '权限被永久拒绝' })).toBeVisible()
  await pressBack(page)
  await tap(button(front, '继续默认'))
  await expect(front.getByText('请开启位置服务以获取附近订单')).toBeVisible()
  await expect(front.getByText('暂无订单')).toHaveCount(0)
  await tap(button(front, '去开启'))
  await page.getByLabel('位置信息').selectOption('允许')
  await tap(page.getByRole('button', { name: '返回应用' }))
  await expect(button(front, '查看更多')).toHaveCount(5)

  const id = await platform.visit({ service_type: 3 })
  await platform.change({ orders: { [id]: { status: 1, cg: null, form: { service_start_type_id: 1 } } } })
  await tap(button(front, '首页'))
  await tap(button(front, '接单'))
  await expect(front.getByRole('region', { name: '地图' }).getByRole('button', { name: /洗澡助浴/ })).toHaveCount(3)
})
