import type { Locator } from '@playwright/test'

import { caregiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { expect, test } from './app'
import { press, tap } from './hand'

const sumOf = async (front: Locator, sign: string) =>
  (await front.getByText(new RegExp(`^\\${sign}¥`)).allTextContents()).reduce((sum, text) => sum + Number(text.slice(2)), 0)

test('both find out what a visit cost, with its fees and receipts', async ({ phone, platform }) => {
  const { orders, cgWallets } = await platform.state()
  const [orderId] = Object.entries(orders).find(([, { requests }]) => requests)!
  const family = await phone('cr', routes.cr_order_detail.at({ orderId }))
  await press(family, '账单详情')
  await expect(family.getByText('金额合计')).toBeVisible()
  const total = await sumOf(family, '+') - await sumOf(family, '-')
  await expect(family.getByText(`¥${total.toFixed(2)}`, { exact: true })).toBeVisible()

  await platform.next({ path: '/api/v1/orders/cr/authorized-fee', refuse: '费用暂时无法查询' })
  await press(family, '已授权费用')
  await expect(family.getByText('费用暂时无法查询')).toBeVisible()
  await press(family, '重新加载')
  await tap(family.getByRole('button', { name: '打车费' }))
  await tap(family.getByRole('button', { name: '回程车票' }))
  await press(family, '返回')
  await expect(family.getByText('费用名称')).toBeVisible()
  await press(family, '返回')
  await expect(family.getByRole('button', { name: '挂号费' })).toBeVisible()

  const front = await phone('cg', routes.cg_my_bill_record.at())
  await tap(front.getByRole('button', { name: `订单号: ${orderId}` }))
  await press(front, '待审核')
  await press(front, '确定')
  const earned = await sumOf(front, '+') - await sumOf(front, '-')
  await expect(front.getByText(`¥${earned.toFixed(2)}`, { exact: true })).toBeVisible()
  await platform.settle(Number(orderId))
  await press(front, '返回')
  await expect(front.getByText('待审核')).toHaveCount(0)
  const after = await platform.state()
  expect(after.cgWallets[caregiver.uuid]?.balance).toBeCloseTo(cgWallets[caregiver.uuid]!.balance + earned)
})
