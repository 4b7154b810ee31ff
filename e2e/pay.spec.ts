import type { Locator } from '@playwright/test'

import { careReceiver } from '../sandbox/scene/accounts'
import type { Store } from '../sandbox/space'
import { OrderStatus } from '../src/domain/order_status'
import { routes } from '../src/presentation/routes'
import { expect, expectPage, openKeyboard, type Platform, pressBack, setDevice, test } from './app'
import { tap, tapTwice } from './hand'

const place = routes.cr_order_place.at({ serviceId: '3' })

/** Orders a bath for now, up to the payment. */
async function order(front: Locator, method: string) {
  for (const section of ['洗澡类别', '选择服务时间', '辅助服务', '支付方式']) {
    await tap(front.getByRole('button', { name: '下一步' }))
    await expect(front.getByRole('heading', { name: section })).toBeVisible()
  }
  await tap(front.getByRole('button', { name: method, exact: true }))
  await tap(front.getByRole('button', { name: '提交订单' }))
}

const PRICE = 178

/** The states of the orders that were made since `before`, and what is in the wallet. */
async function standing(platform: Platform, before: Store) {
  const { orders, wallets } = await platform.state()
  const made = Object.entries(orders).filter(([id]) => !before.orders[id])
  return {
    orders: made.map(([, { status }]) => OrderStatus.fromType(status)?.displayName),
    balance: wallets[careReceiver.uuid]!.balance,
  }
}

test('the wallet pays once the password is right', async ({ phone, platform }) => {
  const before = await platform.state()
  const front = await phone('cr', place)
  await platform.next({ path: '/api/v1/orders/cr/order/fee-details', delay: 2000 }) // the press waits for the price
  await front.page().route(/order\/\d+\/detail/, async (route) => {
    const answer = await (await route.fetch()).json()
    delete answer.data.total_price // the app has to take the price from the form then
    await route.fulfill({ json: answer })
  })
  await order(front, '钱包')
  await expect(front.getByText(`¥${PRICE}.00`)).toBeVisible()
  const password = front.getByLabel('请输入晴禾康居付款密码')
  const confirm = front.getByRole('button', { name: '确认' })
  await openKeyboard(front.page())
  await password.fill('13579')
  await expect(confirm).toBeDisabled()
  await password.fill('135790')
  await tap(confirm)
  await expect(front.page().getByRole('alert')).toHaveText('付款密码错误，请重新输入')
  await expect(password).toHaveValue('')
  await expect(password, 'to be typed again').toBeFocused()
  await expect(password).toBeInViewport({ ratio: 1 })
  expect(await standing(platform, before)).toEqual({ orders: ['待支付'], balance: 1286.5 })

  await pressBack(front.page())
  await tap(front.getByRole('button', { name: '立即支付' }))

  await platform.next({ path: '/api/v1/payments/cr/execute-payment', lose: true })
  await password.fill('246810')
  await tapTwice(confirm)
  await expect(front.getByText('订单提交成功')).toBeVisible()
  expect(await standing(platform, before)).toEqual({ orders: ['待接单'], balance: 1286.5 - PRICE })
  expect(await platform.asked('execute-payment')).toHaveLength(1)
})

test('what takes the money at once waits until its price was seen', async ({ phone, platform }) => {
  const before = await platform.state()
  const atOnce = { id: 9, type: 3, name: '月结账户', need_password: false }
  await platform.change({ paymentMethods: [...before.paymentMethods, atOnce] })
  const front = await phone('cr', place)
  await platform.next({ path: '/api/v1/orders/cr/order/fee-details', delay: 5000 })
  await order(front, atOnce.name)
  await expect(front.page().getByText('费用已更新，请确认后再次提交')).toBeVisible()
  expect((await standing(platform, before)).orders).toEqual([])
  await tap(front.getByRole('button', { name: '提交订单' }))
  await expect(front.getByText('订单提交成功')).toBeVisible()
})

test('whoever has no payment password sets one on the way', async ({ phone, platform }) => {
  const before = await platform.state()
  await platform.change({ wallets: { [careReceiver.uuid]: { paymentPasswordHash: null } } })
  const front = await phone('cr', place)
  const press = (name: string) => tap(front.getByRole('button', { name, exact: true }))
  await order(front, '钱包')
  await front.getByLabel('请输入晴禾康居付款密码').fill('135790')
  await platform.next({ path: '/api/v1/payments/cr/wallet-info', delay: 5500 })
  await press('确认')
  await press('发送验证码')
  await front.getByLabel('请输入验证码').fill('123456')
  await press('继续')
  for (const label of ['请输入6位付款密码', '再次输入付款密码']) await front.getByLabel(label).fill('135790')
  await press('确定')
  await front.getByLabel('请输入晴禾康居付款密码').fill('135790')
  await press('确认')
  await expect(front.getByText('订单提交成功')).toBeVisible()
  expect(await standing(platform, before)).toEqual({ orders: ['待接单'], balance: 1286.5 - PRICE })
})

test('Alipay pays what is confirmed there, whether the app hears of it or not', async ({ phone, platform }) => {
  const before = await platform.state()
  const front = await phone('cr', place)
  const page = front.page()
  const alipay = page.getByRole('dialog', { name: '支付宝' })
  await setDevice(page, { 'app.alipays': 'missing' })
  await order(front, '支付宝')
  await expect(page.getByText('未安装支付宝')).toBeVisible()
  await expectPage(front, 'cr_order_my')
  await setDevice(page, { 'app.alipays': 'installed' })

  for (const [answer, result] of [
    ['取消付款', 'cr_order_my'],
    ['确认付款', 'cr_order_submit'],
    ['确认付款，应用收不到结果', 'cr_order_submit'],
  ] as const) {
    await page.goto(place)
    await order(front, '支付宝')
    await expect(alipay).toContainText(`洗澡助浴 ¥${PRICE}.00`)
    await tap(alipay.getByRole('button', { name: answer, exact: true }))
    await expectPage(front, result)
  }
  expect(await standing(platform, before)).toEqual({
    orders: ['待支付', '待支付', '待接单', '待接单'], balance: 1286.5,
  })
})
