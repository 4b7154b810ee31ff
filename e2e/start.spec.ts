import { type RouteName, routes } from '../src/presentation/routes'
import { expect, expectPage, passStart, pressBack, signIn, test } from './app'
import { press, tap, tapTwice } from './hand'

test('the first start asks for consent until it is given, and never again', async ({ context, platform }) => {
  const page = await context.newPage()
  const front = page.locator('[data-place=top]')
  const agree = front.getByRole('button', { name: '同意', exact: true })
  const link = front.getByText('服务协议和个人信息处理规则')

  await page.goto(`/?space=${platform.space}`)
  await tapTwice(front.getByRole('button', { name: '不同意' }))
  await expect(front.getByText('需要接受用户协议才能使用应用')).toBeVisible()
  await tap(front.getByRole('button', { name: '重新确认' }))

  await tap(link)
  await expectPage(front, 'guest_agreements')
  await pressBack(page)
  await expect(agree).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(1)
  await tap(link)
  await tap(front.getByRole('button', { name: '返回' }))

  await pressBack(page) // counts as declining
  await expect(front.getByText('需要接受用户协议才能使用应用')).toBeVisible()
  await tap(front.getByRole('button', { name: '重新确认' }))
  await tap(agree)
  await expectPage(front, 'guest_home')

  await page.reload()
  await expectPage(front, 'guest_home')
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('the start shows its picture until it leads on', async ({ page, front }) => {
  await page.clock.install()
  await page.clock.pauseAt(Date.now() + 1000)
  await page.reload()
  await expectPage(front, 'splash')
  await page.clock.runFor(1900)
  const picture = page.locator('#splash')
  await expect(picture.locator('svg')).toBeVisible()
  const seen = await page.screenshot()
  await picture.evaluate(({ style }) => { style.zIndex = '1' })
  expect(seen.equals(await page.screenshot()), 'nothing covers it').toBe(true)
  await passStart(page)
})

test('a guest compares services and finds everything as it was', async ({ page, front, platform }) => {
  await tap(front.getByRole('tab', { name: '洗澡助浴' }))
  const service = front.getByRole('tabpanel', { name: '洗澡助浴' })
  await expect(service).toBeInViewport({ ratio: 0.99 }) // it slides in
  await tap(service.getByRole('button', { name: '查看详情' }))
  await expect(front.getByRole('heading', { name: '洗澡助浴' }).first()).toBeVisible()
  const more = front.getByRole('button', { name: '上门检查' })
  await more.scrollIntoViewIfNeeded()
  const before = await more.boundingBox()
  const asked = await platform.asked('/services/3')

  await tap(more)
  await expect(front.getByRole('heading', { name: '上门检查' }).first()).toBeVisible()
  await pressBack(page)
  await expect(front.getByRole('heading', { name: '洗澡助浴' }).first()).toBeAttached()
  expect(await more.boundingBox()).toEqual(before)
  expect(await platform.asked('/services/3')).toEqual(asked)

  await tap(more)
  await tapTwice(front.getByRole('button', { name: '返回' }))
  await tap(front.getByRole('button', { name: '下单' }))
  await expectPage(front, 'login_account')
  // Between the two presses, the test doesn't look at the page: to the browser, that would count as a tap.
  await pressBack(page)
  await page.waitForTimeout(200) // as fast as a person can press
  await pressBack(page)
  await expectPage(front, 'guest_home')
  await expect(page.locator('[data-place=leaving]'), 'a tap that something covers makes the browser look for another place').toHaveCount(0)

  await tap(service.getByRole('button', { name: '查看详情' }))
  await tap(front.getByRole('button', { name: '下单' }))
  await expectPage(front, 'login_account')
  const busy = page.evaluate(() => {
    for (const end = performance.now() + 1000; performance.now() < end;);
  })
  await Promise.all([busy, pressBack(page), pressBack(page)])
  await expectPage(front, 'guest_home')
})

test('back leads one page down, however much was typed before', async ({ page, front }) => {
  await tap(front.getByRole('button', { name: '登录' }))
  await tap(front.getByRole('button', { name: '我是用户' }))
  await tap(front.getByRole('button', { name: '密码登录' }))
  await front.getByLabel('请输入手机号').pressSequentially('13800138000')
  await front.getByLabel('请输入密码').pressSequentially('Care1234567890')
  // Here, too, the test doesn't look at the page between the two presses.
  await pressBack(page)
  await page.waitForTimeout(1000)
  await pressBack(page)
  await expectPage(front, 'login_account')
})

test('a catalogue that failed to load can be asked for again', async ({ page, front, platform }) => {
  await expect(front.getByRole('button', { name: '查看详情' }).first()).toBeVisible()
  await platform.next({ path: '/api/v1/services', status: 500 })
  await tap(front.getByRole('button', { name: '服务', exact: true }))
  await expect(front.getByText('加载失败')).toBeVisible()
  await tap(front.getByRole('button', { name: '重新加载' }))
  await expect(front.getByRole('button', { name: '查看更多' }).first()).toBeVisible()
  await expect(page.getByText('加载失败')).toHaveCount(0)
})

test('who starts the app while the line breaks can try again', { tag: '@old' }, async ({ page, front }) => {
  for (const file of ['index-*.js', 'start-*.css']) {
    await page.route(`**/assets/${file}`, (route) => route.abort(), { times: 1 })
    await page.reload()
    await page.getByRole('link', { name: '重试' }).click()
    await expectPage(front, 'guest_home')
  }
})

test('a page whose code is gone from the server opens once the app has started anew', { tag: '@old' }, async ({ phone }) => {
  const front = await phone('cr', routes.cr_mine.at())
  const context = front.page().context()
  await context.route('**/assets/cr_my_health*', (route) => route.fulfill({ status: 404 }))
  await press(front, '我的健康')
  await press(front, '重新加载')
  await press(front, '重新加载')
  await expectPage(front, 'cr_home')
  await context.unroute('**/assets/cr_my_health*') // the new version has files of its own
  await press(front, '我的')
  await press(front, '我的健康')
  await expectPage(front, 'cr_my_health')
})

const names = Object.keys(routes) as RouteName[]
const signedIn = (role: 'cr' | 'cg') => names.filter((name) => routes[name].path.startsWith(`/${role}/`))
/** Pages that a guest can open by their location. The pages of a sign-up are left out: they lead to its first page. */
const open = names.filter((name) => name !== 'splash' && !/^\/(c[rg]|signup)\//.test(routes[name].path))

for (const [person, mine] of [['guest', open], ['cr', signedIn('cr')], ['cg', signedIn('cg')]] as const) {
  test(`every page of a ${person} opens by its location`, async ({ page, front }) => {
    test.setTimeout(180_000)
    if (person !== 'guest') await signIn(front, person)
    await page.clock.install()
    for (const name of mine) {
      await page.goto(routes[name].at().replace(':orderId', '1001')) // without an order, its page closes
      await passStart(page)
      await expect(page.locator(`[data-page=${name}]`), name).toBeVisible() // a question may lie above it by now
      await expect(page.getByText('页面加载失败'), name).toHaveCount(0)
    }
  })
}
