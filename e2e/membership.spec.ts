import { careReceiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { expect, expectPage, test } from './app'
import { check, press, tap } from './hand'

test('a level is bought with a coupon, the next one by Alipay, each once', async ({ phone, platform }) => {
  const { uuid } = careReceiver
  await platform.change({ memberships: { [uuid]: null }, wallets: { [uuid]: { default_method: 2 } } })
  const front = await phone('cr', routes.cr_mine.at())
  const page = front.page()
  const join = (level: string) => press(front.locator('section').filter({ has: page.getByRole('heading', { name: level }) }), '我要加入')

  await expect(front.getByText('开通会员，享专属优惠')).toBeVisible()
  await press(front, '立即前往')
  await tap(front.getByRole('button', { name: '升级会员' }))
  await press(front, '会员对比')
  await expect(front.getByRole('row', { name: /^免费上门检查/ })).toHaveText('免费上门检查无每年1次每年4次')
  await press(front, '返回')
  await join('高级会员')
  await expect(front.getByText('￥199')).toBeVisible()
  await press(front, '我有优惠券')
  await front.getByLabel('请输入优惠券').fill('VIP')
  await press(front, '确定')
  await expect(page.getByText('优惠券无效，请检查后重新输入')).toBeVisible()
  await front.getByLabel('请输入优惠券').fill('VIP2025')
  await press(front, '确定')
  await expect(front.getByText('￥0')).toBeVisible()
  await expect(front.getByRole('button', { name: '立即购买' })).toBeDisabled()
  await check(front.getByRole('checkbox'))
  await tap(front.getByRole('button', { name: '返回' }).first())
  await join('高级会员') // coupon and consent are still there
  await platform.next({ path: '/api/v1/cr/user/membership/execute-payment', lose: true })
  await platform.next({ path: '/api/v1/cr/user/my_membership', delay: 5000, times: 2 })
  await press(front, '立即购买')
  await press(front, '前往我的会员')
  await expect(front.getByText('暂无会员'), 'as if nothing had been bought').toHaveCount(0, { timeout: 2000 })
  await expect(front.getByText('高级会员')).toBeVisible()
  for (const title of ['我的会员', '加入会员', '我的会员']) {
    await expect(front.getByRole('heading', { name: title })).toBeVisible()
    await press(front, '返回')
  }
  await expect(front.getByText(/高级会员，有效期至/)).toBeVisible()
  await press(front, '立即前往')

  await tap(front.getByRole('button', { name: '升级会员' }))
  await expect(front.getByText('当前会员')).toBeVisible()
  const withoutPromotion = { type: 3, desc: '钻石会员', original_price: 699 }
  await page.route('**/annual_fee*', (route) => route.fulfill({ json: { code: 200, success: true, data: withoutPromotion } }))
  await join('钻石会员')
  await check(front.getByRole('checkbox'))
  const alipay = page.getByRole('dialog', { name: '支付宝' })
  await press(front, '立即购买')
  await press(alipay, '付款失败')
  await expect(page.getByText('支付失败')).toBeVisible()
  await press(front, '立即购买')
  await press(alipay, '取消付款')
  await expect(page.getByText('已取消')).toBeVisible()
  await press(front, '立即购买')
  await expect(alipay).toContainText('会员购买 ¥699.00')
  await press(alipay, '确认付款')
  await press(front, '前往我的会员')
  await expect(front.getByRole('button', { name: '升级会员' })).toHaveCount(0)
  await tap(front.getByRole('button', { name: '立即预约' }).last())
  await expectPage(front, 'cr_order_place')
  const { bills, memberships } = await platform.state()
  expect(memberships[uuid]).toMatchObject({ level: '钻石会员', home_visit_remaining: 4 })
  expect(Object.values(bills).filter(({ order_type }) => order_type === 'membership')).toMatchObject([{ amount: 699 }])
})
