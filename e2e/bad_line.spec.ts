import { expect, expectPage, pressBack, test } from './app'

test('nobody waits for a page that only loads, and leaving it ends the load', async ({ page, front, platform }) => {
  await front.getByRole('button', { name: '我的', exact: true }).click()
  await platform.next({ path: '/api/v1/terms/get_recent_terms', delay: 20_000 })
  const ended = page.waitForEvent('requestfailed', (request) => request.url().includes('get_recent_terms'))
  await front.getByRole('button', { name: '条款协议' }).click()
  await expectPage(front, 'guest_agreements')
  await pressBack(page)
  await expectPage(front, 'guest_mine')
  await ended
  await expect(page.getByRole('alert'), 'nobody needs to hear of it').toBeEmpty()
})

test('what is sent goes out once, however often people press, also by key and by script', async ({ page, front, platform }) => {
  await front.getByRole('button', { name: '登录' }).click()
  await front.getByRole('button', { name: '我是用户' }).click()
  await front.getByRole('button', { name: '密码登录' }).click()
  await front.getByLabel('请输入手机号').fill('13800000001')
  await front.getByLabel('请输入密码').fill('Care1234')
  await platform.next({ path: '/api/v1/login/password', delay: 1500, refuse: '密码错误' })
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
