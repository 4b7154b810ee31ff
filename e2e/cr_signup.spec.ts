import type { Locator } from '@playwright/test'

import { chooseRegion, expect, expectPage, fillIn, openAccount, pressBack, setDevice, test } from './app'
import { check, tap } from './hand'

const next = (front: Locator) => front.getByRole('button', { name: '继续' })

test('a new care receiver registers and lands on the home page', async ({ page, front, platform }) => {
  await setDevice(page, { notifications: 'granted' }) // so that the home page asks for nothing
  await openAccount(front, 'cr', '13900000013')

  await expect(front.getByRole('heading', { name: '请完善个人信息' })).toBeVisible()
  await front.getByLabel('姓名', { exact: true }).fill(' 欧阳淑芬 ')
  await page.keyboard.press('Enter')
  await expect(front.getByLabel('性别'), 'the keyboard leads on').toBeFocused()
  await tap(front.getByLabel('性别'))
  await tap(front.getByRole('button', { name: '女' }))
  await tap(front.getByLabel('生日')) // waits until the sheet is gone, which typing alone doesn't
  await front.getByLabel('生日').pressSequentially('19500102')
  await expect(front.getByLabel('生日')).toHaveValue('1950/01/02')
  await fillIn(front, {
    '身高(cm)': '45', '体重(kg)': '52', 详细地址: '世纪大道100号', 联系人姓名: '李明', 联系人电话: '13700000022',
  })
  await chooseRegion(front, '上海市', '浦东新区')
  await expect(front.getByRole('button', { name: '所在地区' })).toHaveText('上海市浦东新区')
  await expect(front.getByText('身高不能低于50cm')).toBeVisible()
  await expect(next(front)).toBeDisabled()
  await fillIn(front, { '身高(cm)': '160' })
  await tap(next(front))

  await expect(front.getByRole('radio', { name: '上海市' }), 'where they live').toBeChecked()
  await pressBack(page)
  await fillIn(front, { '体重(kg)': '53' })
  await tap(next(front))
  await fillIn(front, { 请输入推广码: 'CARE1999' })
  await tap(next(front))
  await expect(page.getByText('推广码无效，请核对后重新输入')).toBeVisible()
  await fillIn(front, { 请输入推广码: ' CARE2025 ' })
  await tap(next(front))

  await expect(front.getByRole('heading', { name: '阅读用户条款' })).toBeVisible()
  await expect(page.frameLocator('iframe').getByText('欢迎使用晴禾康居')).toBeVisible()
  await tap(next(front))
  await expect(front.getByText('恭喜!')).toBeVisible()
  await tap(front.getByRole('button', { name: '免费使用' }))
  await expect(front.getByText('欧阳淑芬'), 'the home page is answered though there is no token yet').toBeVisible()

  const { accounts, crProfiles } = await platform.state()
  const account = Object.values(accounts).find(({ phone }) => phone === '+8613900000013')!
  expect(account.registeredAs).toEqual(['cr'])
  expect(crProfiles[account.uuid]).toEqual({
    uuid: account.uuid, name: '欧阳淑芬', gender: '女', birthday: '19500102', height: '160', weight: '53', email: '',
    province_id: 310000, district_id: 310115, address_detail: '世纪大道100号',
    latitude: expect.any(Number), longitude: expect.any(Number),
    emergency_contact_name: '李明', emergency_contact_phone: '13700000022', serving_city_id: 310000,
  })
  const [consent] = await platform.asked('term_consent')
  expect(consent).toMatchObject({ body: { uuid: account.uuid, role_code: 'cr', terms_version_id: 1 } })
  const [home] = await platform.asked('/main/cr/home')
  expect(home?.headers).not.toHaveProperty('authorization')

  await pressBack(page)
  await expect(page, 'the sign-up is behind, so the app is left').toHaveURL('about:blank')
})

test('every failure on the way says so, and the same button tries again', async ({ page, front, platform }) => {
  await tap(front.getByRole('button', { name: '注册' }))
  await tap(front.getByRole('button', { name: '我是用户' }))
  await check(front.getByRole('checkbox'))
  await tap(front.getByRole('button', { name: '微信' }))
  await tap(page.getByRole('dialog', { name: '微信' }).getByRole('button', { name: '同意，我是新人' }))
  await tap(front.getByText('暂不绑定'))

  await fillIn(front, {
    姓名: '王小明', 生日: '19481231', '身高(cm)': '172', '体重(kg)': '70', 详细地址: '不存在路1号', 联系人姓名: '李明',
    联系人电话: '13700000022',
  })
  await chooseRegion(front, '江苏省', '南京市', '鼓楼区')
  await expect(next(front)).toBeDisabled()
  await tap(front.getByLabel('性别'))
  await tap(front.getByRole('button', { name: '男' }))
  await tap(next(front))
  await expect(page.getByText('地址解析失败，请重新选择后再试')).toBeVisible()
  expect(await platform.asked('basic-info')).toEqual([])
  await pressBack(page) // by mistake
  await tap(front.getByText('暂不绑定'))

  await fillIn(front, { 详细地址: '中山北路200号' })
  await platform.next({ path: '/api/v1/register/profile/cr/basic-info', refuse: '系统维护中' })
  await tap(next(front))
  await expect(page.getByText('系统维护中')).toBeVisible()
  const { servingCities } = await platform.state()
  await platform.change({ servingCities: [{ city_id: '320100', city_name: '南京市' }] }) // the app can't read an id as text
  await tap(next(front))
  await expect(front.getByText('加载失败')).toBeVisible()

  await platform.next({ path: '/api/v1/terms/get_recent_terms', refuse: '条款更新中' })
  await tap(next(front)) // the city can be told later
  await expect(front.getByRole('heading', { name: '阅读用户条款' })).toBeVisible()
  await expect(front.getByText('加载失败')).toBeVisible()
  await expect(next(front)).toBeDisabled()
  await pressBack(page)
  await platform.change({ servingCities })
  await tap(front.getByRole('button', { name: '重新加载' }))
  await expect(front.getByRole('radio', { name: '南京市' })).toBeVisible()
  await tap(next(front))
  await expect(front.getByRole('heading', { name: '阅读用户条款' })).toBeVisible()

  const unregistered = { code: 200, success: true, data: { register_status: false } }
  await page.route('**/terms/term_consent', (route) => route.fulfill({ json: unregistered }), { times: 1 })
  await tap(next(front))
  await expect(page.getByText('注册尚未完成，请稍后再试')).toBeVisible()
  await expect(front.getByRole('heading', { name: '阅读用户条款' })).toBeVisible()
  await tap(next(front))
  await expect(front.getByText('恭喜!')).toBeVisible()
  await pressBack(page)
  await expectPage(front, 'cr_home')
})
