import type { Locator, Page } from '@playwright/test'

import { careReceiver, hashPassword } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { expect, expectPage, fillIn, giveAccount, passStart, pressBack, setDevice, signIn, test } from './app'
import { check, tap } from './hand'

const GREEN = 'rgb(63, 105, 0)'
const RED = 'rgb(186, 26, 26)'

const wechat = (front: Locator) => front.getByRole('button', { name: '微信' })
const answer = (page: Page, name: string) =>
  tap(page.getByRole('dialog', { name: '微信' }).getByRole('button', { name }))

test('a care receiver signs in by code and stays signed in', { tag: '@old' }, async ({ page, front, platform }) => {
  const sendCode = front.getByRole('button', { name: '获取短信验证码' })
  const phone = front.getByLabel('请输入手机号')
  await tap(front.getByRole('button', { name: '登录' }))
  await tap(front.getByRole('button', { name: '我是用户' }))
  await phone.fill('1380000000')
  await expect(sendCode).toBeDisabled()
  await phone.fill('13800000001')
  await expect(sendCode).toHaveCSS('background-color', GREEN)
  await tap(sendCode)
  await expect(page.getByText('请先阅读并同意服务协议和个人信息处理规则')).toBeVisible()
  expect(await platform.asked('login-request')).toEqual([])

  await page.clock.install()
  await page.clock.pauseAt(Date.now() + 60_000)
  await check(front.getByRole('checkbox'))
  await tap(sendCode)
  await expect(front.getByText('60S后重新发送验证码')).toBeVisible()
  await page.clock.runFor(1000)
  await expect(front.getByText('59S后重新发送验证码')).toBeVisible()
  await page.clock.fastForward(60_000)
  await page.clock.resume()
  const resend = front.getByRole('link', { name: /^重新发送验证码/ })
  await platform.next({ path: '/api/v1/login/phone/login-request', refuse: '发送过于频繁' })
  await tap(resend)
  await expect(page.getByText('发送过于频繁')).toBeVisible()
  await tap(resend)
  await expect(front.getByText(/^\d\dS后重新发送验证码/)).toBeVisible()
  await pressBack(page)
  await tap(sendCode)
  await expect(front.getByText(/^[1-5]\dS后重新发送验证码/), 'the code that was sent still counts').toBeVisible()
  expect((await platform.asked('login-request')).length).toBe(3)

  await front.getByLabel('请输入验证码').fill('000000')
  await tap(front.getByRole('button', { name: '登录' }))
  await expect(page.getByText('验证码错误或已过期，请重新输入')).toBeVisible()
  await front.getByLabel('请输入验证码').fill('123456')
  await platform.next({ path: '/api/v1/login/phone/login-phone', delay: 3000 })
  await tap(front.getByRole('button', { name: '登录' }))
  await pressBack(page) // changes nothing while the answer is on its way
  await expectPage(front, 'cr_home')
  const [, call] = await platform.asked('login-phone')
  expect(call).toMatchObject({ body: { phone: careReceiver.phone, role: 'cr' } })

  await pressBack(page)
  await expect(page, 'the app is left').toHaveURL('about:blank')
  await page.goto('/guest/service/detail?service_id=3')
  await tap(front.getByRole('button', { name: '返回' }))
  await expectPage(front, 'cr_home')
  expect((await platform.asked('/services/3')).at(-1)).toMatchObject({ headers: { authorization: '***' } })

  // A sign-up that is refused signs nobody out.
  await page.goto('/signup/account/type')
  await tap(front.getByRole('button', { name: '我是用户' }))
  await phone.fill('13800000001')
  await check(front.getByRole('checkbox'))
  await tap(sendCode)
  await expect(page.getByText('该手机号已注册，请直接登录')).toBeVisible()
  await page.goto('/')
  await expectPage(front, 'cr_home')
})

test('a caregiver signs in by password, and says as what, also when a link has led there', async ({ page, front }) => {
  await page.goto('/login/pwd')
  await front.getByLabel('请输入手机号').pressSequentially('+8613800000002')
  await expect(front.getByText('请输入有效的手机号')).toBeVisible()
  await fillIn(front, { 请输入手机号: '13800000002' })
  await page.keyboard.press('Enter')
  await page.keyboard.type('Care1234')
  await page.keyboard.press('Enter')
  await expect(page.getByText('请先选择身份')).toBeVisible()
  await giveAccount(front, 'cg')
  await expect(front.getByRole('button', { name: '接单' })).toBeVisible()
  await expect(front.getByRole('button', { name: '首页' })).toHaveCSS('color', RED)
})

test('after an expired session people sign in again, if they like in the other role', async ({ page, front, platform }) => {
  const mine = front.getByRole('button', { name: '我的', exact: true })
  await signIn(front, 'cr')
  await page.goto('about:blank')
  await platform.change({ accounts: { [careReceiver.uuid]: { token: null } } })
  await page.goto('/')
  await expect(page.getByText('登录已过期，请重新登录')).toBeVisible()
  await expectPage(front, 'login_account')
  await tap(front.getByRole('button', { name: '返回' }))
  await expectPage(front, 'guest_home')

  await signIn(front, 'cr')
  await tap(mine)
  await tap(front.getByRole('button', { name: '切换用户' }))
  await tap(front.getByRole('button', { name: '照顾师登录' }))
  await tap(front.getByRole('button', { name: '确定' }))
  await expectPage(front, 'login_main')
  await expect(page.locator('html')).toHaveAttribute('data-theme', 'cg')
})

test('whoever signs in again goes on where their session expired', async ({ phone, platform }) => {
  const front = await phone('cr')
  const page = front.page()
  const send = front.getByRole('button', { name: '确定' })
  await expect(front.getByText('最近订单')).toBeVisible() // else a call that still runs would meet the expired session first
  await tap(front.getByRole('button', { name: '我的', exact: true }))
  await expect(front.getByText('高级会员')).toBeVisible()
  await tap(front.getByRole('button', { name: '联系我们' }))
  await front.getByLabel('留言内容').fill('请问周末可以预约吗？')
  await front.getByLabel('电话号码').fill('13912345678')
  await platform.change({ accounts: { [careReceiver.uuid]: { token: null } } })
  await tap(send)
  await expectPage(front, 'login_account')
  await expect(page.getByRole('alert').last()).toHaveText('登录已过期，请重新登录')
  await giveAccount(front, 'cr')
  await tap(send)
  await expectPage(front, 'cr_mine')
  expect((await platform.state()).contactMessages).toHaveLength(1)

  // A page that was loading when the session expired loads again after signing in.
  await platform.next({ path: '/api/v1/user/main/cr/home', status: 401 })
  await tap(front.getByRole('button', { name: '首页' }))
  await expectPage(front, 'login_account')
  await giveAccount(front, 'cr')
  await expectPage(front, 'cr_home')
  await expect(front.getByText('加载失败')).toHaveCount(0)

  // What guests may see can be loaded again without signing in.
  await page.goto('about:blank')
  await platform.change({ accounts: { [careReceiver.uuid]: { token: null } } })
  await page.goto('/guest/service/detail?service_id=3')
  await tap(front.getByRole('button', { name: '重新加载' }))
  await expect(front.getByText('服务流程')).toBeVisible()
  const unsigned = (await platform.asked()).filter(({ headers, query }) => query.uuid !== undefined && !headers.authorization)
  expect(unsigned, 'nothing personal is asked for as nobody').toEqual([])
})

test('a new caregiver opens an account by phone', async ({ front, platform }) => {
  await tap(front.getByRole('button', { name: '注册' }))
  await tap(front.getByRole('button', { name: '我是照护师' }))
  await front.getByLabel('请输入手机号').fill('13900000011')
  await tap(front.getByRole('link', { name: '服务协议和个人信息处理规则' }))
  await expectPage(front, 'guest_agreements')
  await tap(front.getByRole('button', { name: '返回' }))
  await expect(front.getByRole('checkbox'), 'reading is not agreeing').not.toBeChecked()
  await expect(front.getByRole('button', { name: '获取短信验证码' })).toBeDisabled()
  await check(front.getByRole('checkbox'))
  await tap(front.getByRole('button', { name: '获取短信验证码' }))
  await front.getByLabel('请输入验证码').fill('123456')
  await tap(front.getByRole('button', { name: '确认' }))

  await expect(front.getByRole('heading', { name: '设置登录密码' })).toBeVisible()
  const confirm = front.getByRole('button', { name: '确认' })
  await front.getByLabel('请输入密码').fill('Care567 ')
  await expect(front.getByText('密码长度至少8位'), 'a blank at the end does not count').toBeVisible()
  await front.getByLabel('请输入密码').fill('Care5678')
  await front.getByLabel('请再次输入密码').fill('Care5679')
  await expect(front.getByText('两次输入的密码不匹配')).toBeVisible()
  await expect(confirm).toBeDisabled()
  await front.getByLabel('请再次输入密码').fill('Care5678')
  await tap(confirm)
  await expectPage(front, 'cg_signup_join_policy')

  const account = Object.values((await platform.state()).accounts).find(({ phone }) => phone === '+8613900000011')!
  expect(account).toMatchObject({ passwordHash: hashPassword('Care5678', account.uuid), registeredAs: [] })
  const [call] = await platform.asked('set-password')
  expect(call).toMatchObject({ server: 'cg', body: { uuid: account.uuid, role: 'cg' } })
  expect(call?.headers).not.toHaveProperty('authorization')
})

test.describe('through WeChat', () => {
  test('whoever comes back without an account can try again, and then signs in', async ({ page, front, platform }) => {
    await tap(front.getByRole('button', { name: '登录' }))
    await tap(front.getByRole('button', { name: '我是用户' }))
    await check(front.getByRole('checkbox'))
    for (const [button, message] of [['取消', '用户取消登录'], ['拒绝', '用户拒绝授权'], ['不作回答，返回应用', '']] as const) {
      await tap(wechat(front))
      await answer(page, button)
      if (message) await expect(page.getByText(message)).toBeVisible()
    }
    await setDevice(page, { wechat: 'missing' })
    await tap(wechat(front))
    await expect(page.getByText('请安装微信')).toBeVisible()
    await setDevice(page, { wechat: 'installed' })
    await tap(wechat(front))
    await answer(page, '同意，我是已注册的用户')
    await expectPage(front, 'cr_home')

    await platform.next({ path: '/api/v1/user/profile/cr/info', refuse: '系统维护中' })
    await page.goto(routes.cr_payment_password.at({ hasPassword: true }))
    await tap(front.getByRole('button', { name: '重新加载' }))
    await expect(front.getByText('138****001'), 'which only the profile knows').toBeVisible()
  })

  test('a new person binds a phone first', async ({ page, front, platform }) => {
    await tap(front.getByRole('button', { name: '注册' }))
    await tap(front.getByRole('button', { name: '我是用户' }))
    await check(front.getByRole('checkbox'))
    await tap(wechat(front))
    await answer(page, '同意，我是新人')
    await expect(front.getByText('暂不绑定')).toBeVisible()
    await front.getByLabel('请输入手机号').fill('13900000012')
    await tap(front.getByRole('button', { name: '获取验证码' }))
    await front.getByLabel('请输入验证码').fill('123456')
    await tap(front.getByRole('button', { name: '确认' }))
    await expectPage(front, 'cr_signup_info')
    const { accounts } = await platform.state()
    expect(Object.values(accounts).find(({ openid }) => openid === 'wechat-new')).toMatchObject({ phone: '+8613900000012' })
  })

  test('the next person gets an account of their own', async ({ page, front, platform }) => {
    await tap(front.getByRole('button', { name: '注册' }))
    await tap(front.getByRole('button', { name: '我是用户' }))
    await check(front.getByRole('checkbox'))
    await tap(wechat(front))
    await answer(page, '同意，我是新人')
    await expect(front.getByText('暂不绑定')).toBeVisible()
    await pressBack(page)
    await front.getByLabel('请输入手机号').fill('13900000013')
    await tap(front.getByRole('button', { name: '获取短信验证码' }))
    await front.getByLabel('请输入验证码').fill('123456')
    await tap(front.getByRole('button', { name: '确认' }))
    await expectPage(front, 'signup_pwd')
    const accounts = Object.values((await platform.state()).accounts)
    expect(accounts.find(({ openid }) => openid === 'wechat-new')).toMatchObject({ phone: '' })
    expect(accounts.find(({ phone }) => phone === '+8613900000013')).toMatchObject({ openid: '' })
  })
})

test('on a phone that keeps nothing people can still sign in, and read what is wrong', async ({ page, front }) => {
  await page.addInitScript(() => {
    Object.defineProperty(window, 'localStorage', { get: () => { throw new DOMException('closed', 'SecurityError') } })
    Object.defineProperty(window, 'indexedDB', { value: null })
  })
  await page.reload()
  await tap(front.getByRole('button', { name: '同意', exact: true }))
  await signIn(front, 'cr')
  await expect(page.getByText('手机存储空间不足，下次打开时需要重新登录')).toBeVisible()
  await tap(front.getByRole('button', { name: '不同意', exact: true })) // refuses the push messages that the home page offers
  await expect(front.getByRole('button', { name: '紧急呼叫' })).toBeVisible()
})

test('a storage that never answers keeps nobody out', async ({ page, front }) => {
  await page.addInitScript(() => { IDBFactory.prototype.open = () => new EventTarget() as IDBOpenDBRequest })
  await page.clock.install()
  await page.reload()
  await passStart(page)
  await signIn(front, 'cr')
  await expect(page.getByText('手机存储空间不足，下次打开时需要重新登录')).toBeVisible()
})

test('people can sign out on a phone that has become full', async ({ page, front }) => {
  await signIn(front, 'cr')
  await page.evaluate(() => { IDBFactory.prototype.open = () => { throw new DOMException('full', 'QuotaExceededError') } })
  for (const name of ['我的', '退出登录', '确定']) await tap(front.getByRole('button', { name, exact: true }))
  await expectPage(front, 'guest_home')
  await page.reload()
  await expectPage(front, 'guest_home')
})
