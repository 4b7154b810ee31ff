import { careReceiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { expect, test } from './app'
import { press, tap } from './hand'

test('an empty wallet gets its password, its money and what pays first', async ({ phone, platform }) => {
  const { uuid } = careReceiver
  await platform.change({ wallets: { [uuid]: { balance: 0, paymentPasswordHash: null, default_method: null } } })
  const front = await phone('cr', routes.cr_my_wallet.at())
  const page = front.page()

  await press(front, '设置密码')
  await press(front, '发送验证码')
  const code = front.getByLabel('请输入验证码')
  await code.fill('654321')
  await expect(page.getByText('验证码错误或已过期，请重新输入')).toBeVisible()
  await code.fill('123456')
  await press(front, '取消')
  await code.fill('12345')
  await code.fill('123456')
  await press(front, '继续')
  await front.getByLabel('请输入6位付款密码').fill('135790')
  await front.getByLabel('再次输入付款密码').fill('135791')
  await expect(front.getByText('两次输入的密码不一致')).toBeVisible()
  await expect(front.getByRole('button', { name: '确定' })).toBeDisabled()
  await front.getByLabel('再次输入付款密码').fill('135790')
  await press(front, '确定')
  await expect(front.getByText('已设置')).toBeVisible()

  await press(front, '显示余额')
  await press(front, '充值')
  await front.getByLabel('请输入充值金额').fill('50')
  await press(front, '确定')
  const alipay = page.getByRole('dialog', { name: '支付宝' })
  await press(front, '确认充值')
  const theirs = { uuid, service_name: '余额充值', time: '2099-01-01T08:00:00', type: 1, order_id: 1, amount: 50, order_type: 'recharge' }
  await platform.change({ bills: { 1: theirs } })
  await press(alipay, '不付款，直接返回应用')
  await expect(page.getByText('没有收到付款结果'), 'another phone paid the same').toBeVisible()
  await press(front, '确认充值')
  await press(alipay, '确认付款，应用收不到结果')
  await expect(front.getByText('充值成功')).toBeVisible()
  await press(front, '确定')
  await expect(front.getByText('50.0', { exact: true })).toBeVisible()
  await tap(front.getByRole('button', { name: '钱包充值' }))
  await expect(front.getByText('金额合计')).toBeVisible()
  await expect(front.getByRole('button', { name: '订单详情' })).toHaveCount(0)
  await press(front, '返回')

  await press(front, '修改')
  await press(front, '设置')
  await tap(front.getByText('钱包', { exact: true }).last())
  await press(front, '确定')
  await expect(front.getByRole('heading', { name: '默认支付方式' }).locator('..')).toContainText('钱包')
  const { wallets, trades, bills } = await platform.state()
  expect(wallets[uuid]).toMatchObject({ balance: 50, default_method: 1 })
  expect(Object.values(trades).map(({ status }) => status).toSorted()).toEqual(['open', 'paid'])
  expect(Object.values(bills).filter(({ order_type }) => order_type === 'recharge')).toHaveLength(2)
})
