import { caregiver, careReceiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { expect, expectPage, fillIn, giveAccount, pressBack, test } from './app'
import { tap } from './hand'

const NEW = '13900000077'

for (const [role, account, prove, bind] of [
  ['cg', caregiver, '验证当前手机号', '绑定新手机号'],
  ['cr', careReceiver, '确定', '确定'],
] as const) {
  test(`a ${role} exchanges the number, by which they sign in from then on`, async ({ phone, platform }) => {
    const front = await phone(role, routes[`${role}_change_phone`].at())
    const page = front.page()
    const press = (name: string) => tap(front.getByRole('button', { name, exact: true }))
    await expect(front.getByText(account.phone.slice(3))).toBeVisible()
    await press('获取验证码')
    await expect(front.getByRole('button', { name: /s后重发/ })).toBeDisabled()
    await fillIn(front, { 请输入验证码: '654321' })
    await press(prove)
    await expect(page.getByText('验证码错误或已过期，请重新输入')).toBeVisible()
    await fillIn(front, { 请输入验证码: '123456' })
    await press(prove)

    await platform.next({ path: '/api/v1/register/phone/rebind', refuse: '新手机号与当前手机号相同' })
    await fillIn(front, { 新手机号: account.phone.slice(3), 验证码: '123456' })
    await press(bind)
    await expect(page.getByText('新手机号与当前手机号相同')).toBeVisible()
    await fillIn(front, { 新手机号: '13800000003' })
    await press('获取验证码')
    await expect(page.getByText('该手机号已绑定其他账号')).toBeVisible()
    await fillIn(front, { 新手机号: NEW })
    await press('获取验证码')
    await expect(front.getByRole('button', { name: /s后重发/ })).toBeDisabled()
    await fillIn(front, { 验证码: '123456' })
    // For the care receiver, the server changes the number, but its answer gets lost.
    if (role === 'cr') await platform.next({ path: '/api/v1/register/phone/rebind', lose: true })
    await press(bind)
    await expect(front.getByText('手机号码更换成功')).toBeVisible()
    await pressBack(page)
    await expectPage(front, `${role}_home`)
    expect((await platform.state()).accounts[account.uuid]).toMatchObject({ phone: `+86${NEW}`, hasProvenPhone: false })

    if (role === 'cr') {
      await page.goto(routes.cr_payment_password.at({ hasPassword: true }))
      await expect(front.getByText('139****077'), 'which gets the code').toBeVisible()
      expect((await platform.state()).people[account.uuid]?.[1], 'whom a caregiver calls').toMatchObject({ phone: NEW })
    }
    await page.goto(routes[`${role}_mine`].at())
    await press('退出登录')
    await press('确定')
    await press('登录')
    await giveAccount(front, role, account)
    await expect(page.getByText('手机号或密码错误')).toBeVisible()
    await fillIn(front, { 请输入手机号: NEW })
    await press('登录')
    await expectPage(front, `${role}_home`)
  })
}

test('who has no number adds one, and only once that is known', async ({ phone, platform }) => {
  await platform.next({ path: '/api/v1/profile/cg/user/info', refuse: '系统维护中' })
  const front = await phone('cg', routes.cg_profile.at())
  const press = (name: string) => tap(front.getByRole('button', { name, exact: true }))
  await platform.change({ accounts: { [caregiver.uuid]: { phone: '' } } })
  await press('重新加载')
  await press('点击添加')
  await fillIn(front, { 请输入新手机号码: NEW })
  await press('获取验证码')
  await expect(front.getByRole('button', { name: /s后重发/ })).toBeDisabled()
  await fillIn(front, { 验证码: '123456' })
  await press('绑定新手机号')
  await expect(front.getByText('手机号码添加成功')).toBeVisible()
  await press('我知道了')
  await expect(front.getByRole('button', { name: NEW })).toBeVisible()
})
