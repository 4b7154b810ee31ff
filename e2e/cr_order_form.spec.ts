import type { Locator } from '@playwright/test'

import { careReceiver } from '../sandbox/scene/accounts'
import { BathType } from '../src/domain/order_options'
import { OrderStatus } from '../src/domain/order_status'
import { routes } from '../src/presentation/routes'
import { expect, expectPage, pressBack, setDevice, test } from './app'

const place = (serviceId: number) => routes.cr_order_place.at({ serviceId: String(serviceId) })

const next = (front: Locator) => front.getByRole('button', { name: '下一步' })

test('a bath by appointment is paid from the wallet, once', async ({ phone, platform }) => {
  const front = await phone('cr')
  const { orders: before } = await platform.state()
  const press = (name: string | RegExp) => front.getByRole('button', { name }).click()
  await press(/^服务/)
  await front.getByRole('article').filter({ hasText: '洗澡助浴' }).getByRole('button', { name: '下单' }).click()
  await next(front).click()
  await front.getByRole('radio', { name: '卧床洗澡' }).check()
  await next(front).click()
  await front.getByRole('radio', { name: '预约服务' }).check()
  await expect(next(front)).toBeDisabled()
  for (const part of [/^日期/, /^时间/]) {
    await press(part)
    await press('确认')
    await expect(front.getByRole('button', { name: part })).not.toContainText('请选择')
  }
  await next(front).click()
  for (const extra of ['理发', '护理耗材']) await front.getByRole('checkbox', { name: extra }).check()
  await next(front).click()
  await platform.next({ path: '/api/v1/orders/cr/order/fee-details', drop: true })
  await press('钱包')
  await press('重新加载')
  await expect(front.getByText('¥254.00')).toBeVisible()

  // A change that was not confirmed leads back to its section, wherever the page was scrolled to.
  await press('洗澡类别')
  await front.getByRole('radio', { name: '洗澡间洗澡' }).check()
  await front.getByText('费用明细').scrollIntoViewIfNeeded()
  await press('提交订单')
  await expect(front.getByText('修改后的内容尚未确认，请先完成修改')).toBeInViewport()
  await front.getByRole('radio', { name: '卧床洗澡' }).check()
  await next(front).click()

  await front.getByRole('button', { name: '提交订单' }).dblclick()
  await front.getByRole('textbox', { name: '付款密码' }).fill('246810')
  await press('确认')
  await expect(front.getByText('订单提交成功')).toBeVisible()
  const { orders, wallets } = await platform.state()
  const made = Object.keys(orders).filter((id) => !before[id]).map((id) => orders[id])
  expect(made).toMatchObject([{ cr: careReceiver.uuid, status: OrderStatus.pendingAcceptance.id, form: {
    cr_id: 1, cr_detail_address: '中山北路200号3单元501室', service_start_type_id: 2, payment_id: 1,
    daily_service_period_ids: { period_id: BathType.bedBath.id }, ancillary_option_ids: [112, 113],
  } }])
  expect(wallets[careReceiver.uuid]?.balance).toBe(1286.5 - 254)

  await press('前往订单')
  await press('返回')
  await press('首页')
  for (const home of [front, await phone('cr')]) {
    await expect(home.getByText('待接单')).toBeVisible()
    await home.getByRole('button', { name: '显示余额' }).click()
    await expect(home.getByText('1032.50')).toBeVisible()
  }
})

test('a check-up at home is free as often as the membership says', async ({ phone, platform }) => {
  const front = await phone('cr', place(6))
  const submit = front.getByRole('button', { name: '提交订单' })
  const fillIn = async () => {
    await next(front).click()
    await next(front).click()
    await expect(next(front)).toBeDisabled()
    await front.getByLabel('检查内容').fill('测量血压')
    await next(front).click()
    await front.getByRole('button', { name: '支付宝' }).click()
  }
  await fillIn()
  await expect(front.getByText('可用免费上门检查（剩余1次）')).toBeVisible()
  await submit.click()
  await expect(front.getByText('订单提交成功'), 'without Alipay').toBeVisible()
  const { memberships, wallets } = await platform.state()
  expect(memberships[careReceiver.uuid]).toMatchObject({ home_visit_remaining: 0, checkup_accompany_remaining: 1 })
  expect(wallets[careReceiver.uuid]).toMatchObject({ balance: 1286.5 })

  await platform.change({ memberships: { [careReceiver.uuid]: { home_visit_remaining: 1 } } })
  await front.page().goto(place(6))
  await fillIn()
  await expect(front.getByText('合计¥0')).toBeVisible()
  await platform.change({ memberships: { [careReceiver.uuid]: { home_visit_remaining: 0 } } })
  await submit.click()
  await expect(front.page().getByText('免费上门检查次数已用完')).toBeVisible()
  await expect(front.getByText('合计¥0'), 'it has its price now').toHaveCount(0)
  await expect(front.getByText('合计¥')).toBeVisible()
})

test('a service can take place at another address', async ({ phone, platform }) => {
  const front = await phone('cr', place(3))
  const page = front.page()
  const change = (what: RegExp) => front.getByRole('button', { name: what }).click()
  const { people } = await platform.state()

  await change(/王淑芬.*更改/)
  await front.getByRole('radio', { name: '王建国' }).check()
  await front.getByRole('button', { name: '确定' }).click()
  await expect(front.getByText('服务地址不在服务城市，请更改后继续')).toBeVisible()
  await expect(next(front)).toBeDisabled()

  await change(/苏州市.*更改/)
  await expect(front.getByRole('button', { name: '确认' })).toBeDisabled()
  await front.getByRole('button', { name: '所在地区' }).click()
  for (const name of ['江苏省', '南京市', '秦淮区']) await front.getByRole('button', { name, exact: true }).click()
  await front.getByRole('button', { name: '确定' }).click()
  await front.getByLabel('详细地址').fill('不存在路1号')
  await front.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('未找到该地址，请检查后重试')).toBeVisible()
  await pressBack(page)
  await expect(front.getByText('苏州市'), 'where the order still is').toBeVisible()

  await platform.change({ position: { latitude: 31.23, longitude: 121.48 } })
  await change(/苏州市.*更改/)
  await expect(front.getByLabel('详细地址'), 'what was typed').toHaveValue('不存在路1号')
  const locate = front.getByRole('button', { name: '使用当前位置' })
  await setDevice(page, { 'location.service': 'off' })
  await locate.click()
  await expect(page.getByText('无法获取当前位置')).toBeVisible()
  await setDevice(page, { 'location.service': 'on', location: 'granted' })
  await locate.click()
  await expect(front.getByLabel('详细地址')).toHaveValue('人民路88号')
  await front.getByRole('button', { name: '确认' }).click()
  await expect(front.getByText(/上海市.*人民路88号/)).toBeVisible()
  await expect(front.getByText('服务地址不在服务城市')).toHaveCount(0)
  for (let section = 1; section <= 4; section++) await next(front).click()
  await front.getByRole('button', { name: '支付宝' }).click()

  await front.getByRole('button', { name: '提交订单' }).click()
  await page.getByRole('dialog', { name: '支付宝' }).getByRole('button', { name: '确认付款', exact: true }).click()
  await expectPage(front, 'cr_order_submit')

  const state = await platform.state()
  expect(Object.values(state.orders).at(-1)).toMatchObject({
    cr: careReceiver.uuid,
    form: { cr_id: 2, cr_province_name: '上海市', cr_detail_address: '人民路88号', cr_address_latitude: 31.23, cr_address_longitude: 121.48 },
  })
  expect(state.people, 'for this order only').toEqual(people)
})
