import { caregiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { expect, type Platform, pressBack, test } from './app'
import { press, tap, tapTwice } from './hand'

const walletAt = async (platform: Platform) => (await platform.state()).cgWallets[caregiver.uuid]!

test('a caregiver binds an account and takes money out, once and to the cent', async ({ phone, platform }) => {
  await platform.change({ cgWallets: { [caregiver.uuid]: { accounts: [] } } })
  const front = await phone('cg')
  const page = front.page()
  await press(front, '立即绑定')
  await press(front, '绑定收款方式')
  const authorize = async (answer: string) => {
    await press(front, '支付宝')
    await press(front, '同意授权')
    await press(page.getByRole('dialog', { name: '支付宝' }), answer)
  }
  await authorize('拒绝')
  await expect(front.getByText('授权失败')).toBeVisible()
  await press(front, '确定')
  await platform.next({ path: '/api/v1/alipay/payout-methods/auth-result', lose: true })
  await authorize('同意')
  await press(front, '再次查询')
  await expect(front.getByText('授权成功')).toBeVisible()
  await press(front, '确定')
  await expect(front.getByRole('heading', { name: '我的提现方式' })).toBeVisible()
  await press(front, '返回')

  await press(front, '提现')
  const amount = front.getByLabel('提现金额')
  await amount.fill('860.41')
  await press(front, '确认')
  await press(front, '确认提现')
  await expect(page.getByRole('alert')).toHaveText('提现金额不得超过可提现余额')
  await press(front, '返回修改')
  await amount.fill('12.5')
  await tapTwice(front.getByRole('button', { name: '确认', exact: true }))
  await tapTwice(front.getByRole('button', { name: '确认提现' }))
  await expect(front.getByText('提现成功')).toBeVisible()
  await pressBack(page)
  await press(front, '显示余额')
  await expect(front.getByText('847.9', { exact: true })).toBeVisible()
  await tap(front.getByRole('button', { name: '余额提现' }))
  await expect(front.getByText('-¥12.50')).toBeVisible()
  await press(front, '返回')

  await platform.next({ path: '/api/v1/payments/cg/withdrawal', lose: true })
  await platform.next({ path: '/api/v1/payments/cg/wallet-info', delay: 5000, times: 2 })
  await press(front, '提现')
  await amount.fill('47.9')
  await press(front, '确认')
  await press(front, '确认提现')
  await press(front, '返回我的钱包')
  await expect(front.getByText('847.9', { exact: true }), 'as if no money had gone out').toHaveCount(0, { timeout: 2000 })
  await expect(front.getByText('800.0', { exact: true })).toBeVisible()
  await press(front, '返回')
  await press(front, '显示余额')
  await expect(front.getByText('800.00', { exact: true })).toBeVisible()
  expect((await walletAt(platform)).balance).toBe(800)
  expect(await platform.asked('/withdrawal')).toHaveLength(2)
})

test('all that the page shows can be taken out', async ({ phone }) => {
  const front = await phone('cg', routes.cg_withdrawal.at({ balance: 99.89999999999999 }))
  await front.getByLabel('提现金额').fill('99.9')
  await press(front, '确认')
  await press(front, '确认提现')
  await expect(front.getByText('提现成功')).toBeVisible()
})

test('another account becomes the main one, and all can be unbound', async ({ phone, platform }) => {
  const front = await phone('cg', routes.cg_my_wallet.at())
  await press(front, '修改')
  await press(front, '设置')
  await tap(front.getByText('银行卡').last())
  await press(front, '确定')
  await expect(front.page().getByRole('status')).toHaveText('设置成功')
  expect((await walletAt(platform)).accounts.map((account) => account.default)).toEqual([false, true])

  await platform.next({ path: '/api/v1/payments/cg/method-unbind', lose: true })
  for (const name of ['银行卡', '支付宝']) {
    await tap(front.getByRole('button', { name }))
    await press(front, '解除绑定')
    await press(front, '确定')
    await expect(front.getByRole('button', { name })).toHaveCount(0)
  }
  await expect(front.getByText('未绑定收款方式')).toBeVisible()
  await press(front, '返回')
  await expect(front.getByText('请绑定收款方式用于提现')).toBeVisible()
  expect(await platform.asked('/method-unbind')).toHaveLength(2)
})
