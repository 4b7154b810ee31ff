import type { Locator } from '@playwright/test'

import { careReceiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { comeBack, expect, type Platform, pressBack, setDevice, test } from './app'
import { askForAccompaniment, askForMoney, proveIt, sign, writeReport } from './caregiver'
import { check, press, tap, tapBesideThumb, tapTwice } from './hand'

type Phone = (role: 'cr' | 'cg', at?: string) => Promise<Locator>

const orderIn = async (platform: Platform, id: number) => (await platform.state()).orders[id]!
const balanceIn = async (platform: Platform) => (await platform.state()).wallets[careReceiver.uuid]!.balance

/** Opens a running order on the phones of both parties. Both start on their home page, which registers for push messages. */
async function meet(phone: Phone): Promise<{ family: Locator; helper: Locator }> {
  const [family, helper] = [await phone('cr'), await phone('cg')]
  await setDevice(helper.page(), { location: 'granted' })
  await tap(family.getByRole('button', { name: /订单进行中/ }))
  await press(helper, '回到进行中订单')
  await expect(family.getByText('李晓梅')).toBeVisible()
  await expect(helper.getByText('任务卡')).toBeVisible()
  return { family, helper }
}

/** The caregiver goes somewhere, and the family sees it. */
async function travel({ family, helper }: { family: Locator; helper: Locator }, arrived: string) {
  await press(helper, '开始出发')
  await expect(family.getByText('照护师正在路上')).toBeVisible()
  await expect(family.getByRole('region', { name: '地图' }).getByRole('button', { name: /李晓梅/ })).toBeVisible()
  await press(helper, '确认抵达')
  await press(helper, '确定')
  await expect(family.getByText(arrived)).toBeVisible()
  await press(family, '我知道了')
  await expect(family.getByText('照护师正在路上')).toBeHidden()
}

async function payFromWallet(family: Locator) {
  await press(family, '确定')
  await family.getByLabel('请输入晴禾康居付款密码').fill('246810')
  await press(family, '确认')
}

test('an accompaniment runs between two phones, from its start to the rating', async ({ phone, platform }) => {
  const orderId = await platform.visit({ service_type: 1 })
  const family = await phone('cr')
  const helper = await phone('cg', routes.cg_order_progress.at({ orderId: String(orderId) }))
  await setDevice(helper.page(), { location: 'granted' })
  const both = { family, helper }
  await expect(family.getByText('最近订单')).toBeVisible()
  await press(helper, '开始订单')
  await press(family, '陪诊就医订单进行中')

  await travel(both, '照护师已抵达家中')
  await press(helper, '确认信息')
  await press(helper, '确认信息')
  await expect(family.getByText('距服务结束剩余')).toBeVisible()
  await travel(both, '照护师已抵达医院')
  await press(helper, '完成陪诊')
  await press(helper, '确认信息')
  await travel(both, '照护师已护送家中')
  await sign(helper)
  await press(helper, '完成')
  await writeReport(helper)
  await press(helper, '确定')

  await expect(family.getByText('您的服务订单已结束')).toBeVisible()
  await press(family, '我知道了')
  await press(family, '服务调研')
  const stars = family.getByRole('slider', { name: '评价我们的服务' })
  await stars.locator('..').click({ position: { x: 100, y: 4 } })
  await expect(stars).toHaveAttribute('aria-valuetext', '4.5星')
  const others = family.getByRole('slider', { name: '评价照护师' })
  await tapBesideThumb(others.locator('..'))
  await expect(others).not.toHaveAttribute('aria-valuetext', '未评价')
  await others.press('End')
  await family.getByLabel('请告诉我们您的想法').fill('很耐心')
  await family.page().touchscreen.tap(180, 200) // above the sheet, as people do to close the keyboard
  await press(family, '服务调研')
  await press(family, '提交')
  await expect(family.page().getByText('提交成功')).toBeVisible()
  await press(family, '服务调研')
  await expect(stars, 'a second look wipes nothing out').toHaveAttribute('aria-valuetext', '4.5星')
  await press(family, '返回')
  await press(family, '返回主页')
  await expect(family.getByText('最近订单')).toBeVisible()
  await expect(family.getByRole('button', { name: /订单进行中/ })).toBeHidden()

  expect(await orderIn(platform, orderId)).toMatchObject({
    status: 4, complete_type: '正常结束', rating: { service_score: 4.5, cg_score: 5, comment: '很耐心' },
    visit: { trips: [{ type_id: 1 }, { type_id: 2 }, { type_id: 3 }] },
  })
})

test('who is cared for in a hospital is met there', async ({ phone, platform }) => {
  const orderId = await platform.visit({ service_type: 2, task_id: 2 })
  await platform.change({ orders: { [orderId]: { form: { daily_service_type_id: 47, hospital_id: 3201002 } } } })
  const both = await meet(phone)
  await expect(both.helper.getByText('健康路36号')).toBeVisible()
  await travel(both, '照护师已抵达医院')
})

test('what the caregiver pays on the way is paid back, or refused for a reason', async ({ phone, platform }) => {
  const orderId = await platform.visit({ service_type: 1, task_id: 10 })
  const { family, helper } = await meet(phone)
  const askFor = async (name: string, amount: string) => {
    await askForMoney(helper, name, amount)
    await expect(family.getByText(name)).toBeVisible()
  }

  await askFor('打车费', '35.5')
  await press(family, '授权付费')
  await payFromWallet(family)
  await expect(family.page().getByText('授权成功')).toBeVisible()
  await proveIt(helper)
  expect(await balanceIn(platform)).toBe(1286.5 - 35.5)

  await platform.change({ wallets: { [careReceiver.uuid]: { balance: 10 } } })
  await askFor('挂号费', '50')
  await press(family, '授权付费')
  await payFromWallet(family)
  await expect(family.getByText('当前余额 ¥10.0，授权支付费用 ¥50.0')).toBeVisible()
  const alipay = family.page().getByRole('dialog', { name: '支付宝' })
  for (const answer of ['取消付款', '确认付款']) {
    if (answer === '取消付款') await press(family, '其他支付方式')
    else await press(family, '授权付费')
    await check(family.getByRole('radio', { name: '支付宝' }))
    await press(family, '确定')
    await press(alipay, answer)
  }
  await expect(family.page().getByText('授权成功')).toBeVisible()
  await proveIt(helper)

  await askFor('午餐费', '80')
  await press(family, '拒绝')
  await tap(family.getByRole('button', { name: '价格过高' }))
  await expect(helper.getByText('用户拒绝您的费用授权: 价格过高')).toBeVisible()
  expect(await balanceIn(platform)).toBe(10)
  const { requests = {} } = await orderIn(platform, orderId)
  expect(Object.values(requests).map((request) => request.expense_request_status)).toEqual([2, 2, 3])
})

test('a fee that still waits when the visit ends is paid from the ended order, and its receipts follow', async ({ phone, platform }) => {
  const orderId = await platform.visit({ service_type: 1, task_id: 20 })
  const order = { orderId: String(orderId) }
  const helper = await phone('cg', routes.cg_order_progress.at(order))
  await askForMoney(helper)
  await press(helper, '关闭')
  await writeReport(helper)
  await expect(helper.getByText('恭喜完成当前订单')).toBeVisible()
  await expect.poll(async () => (await platform.asked('/send-notification')).at(-1)?.body, 'the family hears of it')
    .toMatchObject({ msg_type: 'cg_order_complete' })
  await press(helper, '确定')
  await press(helper, '订单详情')

  const family = await phone('cr', routes.cr_order_detail.at(order))
  await press(family, '检查费用支付')
  await press(family, '授权付费')
  await payFromWallet(family)
  await expect(family.page().getByText('授权成功')).toBeVisible()
  await press(helper, '继续费用授权')
  await proveIt(helper)
  const { requests = {}, status } = await orderIn(platform, orderId)
  expect([status, ...Object.values(requests).map(({ receipt_list }) => receipt_list?.length)]).toEqual([4, 2])

  const late = { kind: 'overtime' as const, expense: '超时', amount: 80, expense_request_status: 1 }
  await platform.change({ orders: { [orderId]: { requests: { 9: late } } } })
  await press(family, '订单详情')
  await press(family, '检查费用支付')
  await press(family, '立即支付')
  await payFromWallet(family)
  await press(family, '订单详情')
  await expect(family.getByRole('button', { name: '检查费用支付' }), 'all is paid').toHaveCount(0)
})

test('a check-up becomes an accompaniment for free, and overtime that was put aside is paid later', async ({ phone, platform }) => {
  const orderId = await platform.visit({ service_type: 6, task_id: 21 })
  const { family, helper } = await meet(phone)
  await askForAccompaniment(helper)
  await expect(family.getByText('跌倒后膝盖肿胀')).toBeVisible()
  await check(family.getByRole('switch', { name: /可用免费陪诊就医/ }))
  await expect(family.getByText('¥0')).toHaveCount(2)
  await press(family, '授权付费')
  await payFromWallet(family)
  await press(helper, '明白')
  await expect(helper.getByRole('heading', { name: '医院信息核实' })).toBeVisible()
  const { memberships } = await platform.state()
  expect(memberships[careReceiver.uuid]?.checkup_accompany_remaining).toBe(0)

  // Hours later, at the end of the accompaniment.
  const { visit } = await orderIn(platform, orderId)
  const late = { from: '2026-01-01T08:00:00', until: '2026-01-01T10:00:00', ended: '2026-01-01T11:30:00' }
  await platform.change({ orders: { [orderId]: { visit: { done: visit!.tasks.indexOf(23), clock: late } } } })
  await platform.next({ path: '/api/v1/orders/cg/order/service_status', refuse: '系统繁忙' })
  for (const front of [family, helper]) await comeBack(front)
  await expect(helper.getByText('实际服务时长：210分钟')).toBeVisible()
  await platform.next({ path: '/api/v1/orders/cr/order/progress', lose: true })
  await press(helper, '提醒用户支付')
  await expect(family.getByText('超时时间： 2小时')).toBeVisible()
  await pressBack(family.page())
  await press(family, '检查费用支付')
  await press(family, '立即支付')
  await payFromWallet(family)
  await expect(helper.getByText('超时费用已支付')).toBeVisible()
  await press(helper, '我知道了')
  await press(helper, '确认信息')
  await expect(helper.getByRole('heading', { name: '送用户回家' })).toBeVisible()
  expect(await balanceIn(platform)).toBe(1286.5 - 160)
})

const report = async (front: Locator, text: string) => {
  await front.getByLabel('请描述异常').fill(text)
  await press(front, '立即反馈')
}

const ends: [string, complete_type: string, (both: { family: Locator; helper: Locator }, platform: Platform) => Promise<void>][] = [
  ['the family wants it', '提前结束', async ({ family, helper }, platform) => {
    // The server ends the order, but its answer doesn't reach the phone.
    await platform.next({ path: '/api/v1/orders/cr/order/complete', lose: true })
    await tap(family.getByRole('link', { name: '结束订单' }))
    await tapTwice(family.getByRole('button', { name: '确定结束' }))
    await expect(helper.getByText('订单已提前结束')).toBeVisible()
    await press(helper, '我知道了')
  }],
  ['the family reports something', '异常结束', async ({ family, helper }, platform) => {
    await platform.next({ path: '/api/v1/orders/cr/order/complete', drop: true })
    await tap(family.getByRole('link', { name: '结束订单' }))
    await tap(family.getByRole('link', { name: '异常反馈' }))
    await report(family, '照护师没有到场')
    await expect(family.page().getByRole('alert')).not.toBeEmpty()
    await press(family, '立即反馈')
    await expect(family.getByText('异常反馈成功')).toBeVisible()
    await press(family, '我知道了')
    await press(helper, '提供反馈')
    await report(helper, '路上堵车')
    await press(helper, '我知道了')
    expect(await platform.asked('/exception'), 'what was sent isn\'t sent again').toHaveLength(2)
  }],
  ['the caregiver reports something', '异常结束', async ({ family, helper }, platform) => {
    await platform.change({ lostPushes: ['cg_order_abnormal_termination'] })
    await press(helper, '异常反馈')
    await report(helper, '老人突然不适')
    await press(helper, '结束订单')
    await expect(helper.getByText('感谢您的服务')).toBeVisible()
    await comeBack(family)
    await expect(family.getByText('订单异常结束')).toBeVisible()
    await pressBack(family.page())
    await press(family, '我知道了')
  }],
]

for (const [why, complete_type, end] of ends) {
  test(`an order ends early because ${why}, and both leave it`, async ({ phone, platform }) => {
    const orderId = await platform.visit({ service_type: 3, task_id: 13 })
    const both = await meet(phone)
    await end(both, platform)
    await expect(both.family.getByText('感谢您的信任')).toBeVisible()
    await expect(both.helper.getByText('任务卡')).toBeHidden()
    expect(await orderIn(platform, orderId)).toMatchObject({ status: 4, complete_type })
  })
}
