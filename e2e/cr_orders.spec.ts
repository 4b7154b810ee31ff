import type { Locator } from '@playwright/test'

import { careReceiver, otherCareReceiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { expect, test } from './app'

const press = (place: Locator, name: string) => place.getByRole('button', { name, exact: true }).click()

test('an old order is found, and the list is where it was', async ({ phone, platform }) => {
  const front = await phone('cr', routes.cr_order_my.at())
  const cards = front.getByRole('listitem').filter({ hasText: '下单时间' })
  await expect(cards).toHaveCount(20)
  await cards.last().scrollIntoViewIfNeeded()
  await expect(cards).toHaveCount(40)
  await cards.nth(30).getByRole('button', { name: '显示更多' }).click()
  await expect(front.getByText('服务费用')).toBeVisible()
  await press(front, '返回')
  await expect(cards.nth(30)).toBeInViewport()

  await platform.next({ path: '/api/v1/orders/cr/order/myorders', delay: 1500 })
  await cards.last().scrollIntoViewIfNeeded() // the next page is still on its way
  await press(front, '筛选')
  await press(front, '陪诊就医')
  await press(front, '近30天')
  await press(front, '确定')
  await expect(cards).toHaveCount(3)
  await expect(cards.filter({ hasNotText: '陪诊就医' })).toHaveCount(0)
  await press(front, '筛选')
  await press(front, '喘息服务')
  await press(front, '近7天')
  await press(front, '确定')
  await expect(front.getByText('暂无订单')).toBeVisible()
  await press(front, '查看全部')
  await expect(cards).toHaveCount(20)
})

test('what was left unpaid is paid from the list, once', async ({ phone, platform }) => {
  const { orders } = await platform.state()
  const [id = '', order] = Object.entries(orders).find(([, { cr }]) => cr === otherCareReceiver.uuid)!
  await platform.change({ orders: { [id]: { cr: careReceiver.uuid, status: 6, payment: null } } })
  const front = await phone('cr', routes.cr_order_my.at())
  const card = front.getByRole('listitem').first()
  await expect(card.getByText('待支付')).toBeVisible()
  await press(card, '立即付款')
  await press(front, '关闭')
  await press(card, '立即付款')
  await press(front, '确定')
  await front.getByLabel('请输入晴禾康居付款密码').fill('111111')
  await press(front, '确认')
  await expect(front.page().getByText('付款密码错误，请重新输入')).toBeVisible()
  await front.getByLabel('请输入晴禾康居付款密码').fill('246810')
  await press(front, '确认')
  await expect(card.getByText('待接单')).toBeVisible()
  const { wallets } = await platform.state()
  expect(wallets[careReceiver.uuid]?.balance).toBeCloseTo(1286.5 - order.price.total_price)
})

test('a cancelled order gives the money back, unless the caregiver was faster', async ({ phone, platform }) => {
  const orderId = await platform.visit({ service_type: 3 })
  const front = await phone('cr', routes.cr_order_detail.at({ orderId: String(orderId) }))
  await press(front, '取消订单')
  await press(front, '取消')
  await press(front, '取消订单')
  await press(front, '确定取消')
  await expect(front.getByText('审核中')).toBeVisible()
  await platform.settle(orderId)
  await press(front, '返回')
  await front.page().goto(routes.cr_order_detail.at({ orderId: String(orderId) }))
  await press(front, '退款中')
  await expect(front.getByText('5-10个工作内退回到原支付账户')).toBeVisible()
  await platform.settle(orderId)
  const { orders, wallets } = await platform.state()
  expect(wallets[careReceiver.uuid]?.balance).toBe(1286.5 + orders[orderId]!.price.total_price)

  const other = await platform.visit({ service_type: 3 })
  await front.page().goto(routes.cr_order_detail.at({ orderId: String(other) }))
  await press(front, '取消订单')
  await platform.change({ orders: { [other]: { status: 3 } } })
  await press(front, '确定取消')
  await expect(front.page().getByText('订单已开始或已结束，无法取消')).toBeVisible()
  await expect(front.getByRole('button', { name: '回到订单' })).toBeVisible()
})
