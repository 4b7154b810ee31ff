import type { Locator } from '@playwright/test'

import { routes } from '../src/presentation/routes'
import { expect, expectPage, fillIn, type Platform, pressBack, test } from './app'
import { askForAccompaniment, askForMoney } from './caregiver'
import { press, tap } from './hand'

test('nobody waits for a page that only loads, and leaving it ends the load', async ({ page, front, platform }) => {
  await tap(front.getByRole('button', { name: '我的', exact: true }))
  await platform.next({ path: '/api/v1/terms/get_recent_terms', delay: 20_000 })
  const begun = page.waitForRequest(/get_recent_terms/)
  const ended = page.waitForEvent('requestfailed', (request) => request.url().includes('get_recent_terms'))
  await tap(front.getByRole('button', { name: '条款协议' }))
  await expectPage(front, 'guest_agreements')
  await begun
  await pressBack(page)
  await expectPage(front, 'guest_mine')
  await ended
  await expect(page.getByRole('alert'), 'nobody needs to hear of it').toBeEmpty()
})

test('what is sent goes out once, however often people press, also by key and by script', async ({ page, front, platform }) => {
  await tap(front.getByRole('button', { name: '登录' }))
  await tap(front.getByRole('button', { name: '我是用户' }))
  await tap(front.getByRole('button', { name: '密码登录' }))
  await front.getByLabel('请输入手机号').fill('13800000001')
  await front.getByLabel('请输入密码').fill('Care1234')
  await platform.next({ path: '/api/v1/login/password', delay: 3000, refuse: '密码错误' })
  const signIn = front.getByRole('button', { name: '登录' })
  await signIn.focus()
  await signIn.evaluate((button: HTMLElement) => {
    button.click()
    button.click()
  })
  for (let press = 1; press <= 3; press++) await page.keyboard.press('Enter')
  await pressBack(page)
  await expect(page.getByText('密码错误')).toBeVisible()
  await expect(signIn, 'whoever uses keys goes on from here').toBeFocused()
  expect(await platform.asked('login/password')).toHaveLength(1)
  await page.keyboard.press('Enter')
  await expectPage(front, 'cr_home')
})

test('no caregiver leaves while overtime is asked for, to ask for it once more', async ({ phone, platform }) => {
  const orderId = String(await platform.visit({ service_type: 1, task_id: 23, ends_in: -1800 }))
  const front = await phone('cg', routes.cg_order_progress.at({ orderId }))
  await platform.next({ path: '/api/v1/payments/orders/:orderId/overtime-request', delay: 3000 })
  await press(front, '提醒用户支付')
  await expect.poll(() => platform.asked('/overtime-request')).toHaveLength(1)
  await pressBack(front.page())
  await press(front, '继续')
  await expect(front.getByRole('button', { name: '订单详情' })).toBeVisible()
})

test('an order is made once, whatever gets lost on the way', async ({ phone, platform }) => {
  const ORDER = '/api/v1/orders/cr/order'
  const { orders: before } = await platform.state()
  await platform.next({ path: ORDER, refuse: '系统维护中' })
  const front = await phone('cr', routes.cr_order_place.at({ serviceId: '3' }))
  const press = (name: string) => tap(front.getByRole('button', { name, exact: true }).last())
  await expect(front.getByText('系统维护中')).toBeVisible()
  await press('重新加载')
  for (let section = 1; section <= 4; section++) await press('下一步')

  await platform.next({ path: `${ORDER}/fee-details`, drop: true })
  await press('支付宝')
  await expect(front.getByText('费用加载失败')).toBeVisible()
  await press('重新加载')
  await expect(front.getByText(/^合计/)).toContainText('¥178.00')

  await platform.next({ path: `${ORDER}/submit`, lose: true })
  await press('提交订单')
  await expect(front.getByText('订单可能已创建')).toBeVisible()
  await press('我的订单')
  await expect(front.getByText('待支付')).toBeVisible()
  expect(Object.keys((await platform.state()).orders)).toHaveLength(Object.keys(before).length + 1)
})

const ORDER_TASK = { service_type: 1, task_id: 10 }

const writes: [string, 'cr' | 'cg', (platform: Platform) => Promise<string>, string, (front: Locator) => Promise<void>, string][] = [
  ['an order is cancelled', 'cr', async (platform) => routes.cr_order_detail.at({ orderId: String(await platform.visit({ service_type: 3 })) }),
    '/api/v1/orders/cr/order/cancel', async (front) => {
      await press(front, '取消订单')
      await press(front, '确定取消')
    }, '订单已取消'],
  ['a payment password is set', 'cr', async () => routes.cr_payment_password.at({ hasPassword: true }),
    '/api/v1/payments/cr/password/set', async (front) => {
      await press(front, '发送验证码')
      await fillIn(front, { 请输入验证码: '123456' })
      await press(front, '继续')
      await fillIn(front, { 请输入6位付款密码: '135790', 再次输入付款密码: '135790' })
      await press(front, '确定')
    }, '修改成功'],
  ['a visit to a doctor is put on record', 'cr', async () => routes.cr_medical_record_edit.at({ recordId: null }),
    '/api/v1/cr/user/medical_history/detail', async (front) => {
      await fillIn(front, { 就诊项目: '骨科复查' })
      await tap(front.getByRole('button', { name: /^日期/ }))
      await press(front, '确定')
      await press(front, '确定')
    }, '创建成功'],
  ['somebody joins the family', 'cr', async () => routes.cr_family_member_management.at(),
    '/api/v1/register/profile/cr/user/family_member', async (front) => {
      await press(front, '添加')
      await fillIn(front, { 姓名: '赵小明' })
      await press(front, '确定')
    }, '赵小明'],
  ['a profile is changed', 'cg', async () => routes.cg_profile_past_experience.at(),
    '/api/v1/register/profile/cg/evaluation-info', async (front) => {
      await tap(front.getByRole('checkbox', { name: /了解医院的流程/ }))
      await press(front, '确定')
    }, '保存成功'],
  ['money is asked for', 'cg', async (platform) => routes.cg_order_progress.at({ orderId: String(await platform.visit(ORDER_TASK)) }),
    '/api/v1/payments/orders/:orderId/expense-request', async (front) => {
      await askForMoney(front)
      await expect(front.page().getByText('出错了，请稍后重试')).toBeVisible()
      await front.page().reload() // a phone may end the app at any moment
      await press(front, '订单详情')
      await press(front, '回到订单')
      await askForMoney(front)
    }, '申请可能已提交'],
  ['an accompaniment is asked for', 'cg', async (platform) =>
    routes.cg_order_progress.at({ orderId: String(await platform.visit({ service_type: 6, task_id: 21 })) }),
    '/api/v1/payments/orders/:orderId/convert-request', async (front) => {
      await askForAccompaniment(front)
      await expect(front.page().getByText('出错了，请稍后重试')).toBeVisible()
      await press(front, '申请授权')
    }, '申请可能已提交'],
  ['overtime is asked for', 'cg', async (platform) =>
    routes.cg_order_progress.at({ orderId: String(await platform.visit({ service_type: 1, task_id: 23, ends_in: -1800 })) }),
    '/api/v1/payments/orders/:orderId/overtime-request', (front) => press(front, '提醒用户支付'), '超时费用支付'],
]

for (const [what, role, arrange, path, write, words] of writes) {
  test(`${what} once, though the answer gets lost`, async ({ phone, platform }) => {
    const front = await phone(role, await arrange(platform))
    await platform.next({ path, method: 'POST', lose: true })
    await write(front)
    await expect(front.page().getByText(words)).toBeVisible()
    expect(await platform.asked(path.split('/').at(-1)).then((calls) => calls.filter(({ method }) => method === 'POST'))).toHaveLength(1)
  })
}
