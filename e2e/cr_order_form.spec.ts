import { careReceiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { expect, expectPage, pressBack, setDevice, test } from './app'

const place = (serviceId: number) => routes.cr_order_place.at({ serviceId: String(serviceId) })

test('a service can take place at another address', async ({ phone, platform }) => {
  const front = await phone('cr', place(3))
  const page = front.page()
  const next = front.getByRole('button', { name: '下一步' })
  const change = (what: RegExp) => front.getByRole('button', { name: what }).click()
  const { people } = await platform.state()

  await change(/王淑芬.*更改/)
  await front.getByRole('radio', { name: '王建国' }).check()
  await front.getByRole('button', { name: '确定' }).click()
  await expect(front.getByText('服务地址不在服务城市，请更改后继续')).toBeVisible()
  await expect(next).toBeDisabled()

  await change(/苏州市.*更改/)
  await expect(front.getByRole('button', { name: '确认' })).toBeDisabled()
  await front.getByRole('button', { name: '所在地区' }).click()
  for (const name of ['江苏省', '南京市', '秦淮区']) await front.getByRole('button', { name, exact: true }).click()
  await front.getByRole('button', { name: '确定' }).click()
  await front.getByLabel('详细地址').fill('不存在路1号')
  await front.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('未找到该地址，请检查后重试')).toBeVisible()
  await pressBack(page)
  await expect(front.getByText('苏州市'), 'where the order still is').toBeVisible()

  await platform.change({ position: { latitude: 31.23, longitude: 121.48 } })
  await change(/苏州市.*更改/)
  await expect(front.getByLabel('详细地址'), 'what was typed').toHaveValue('不存在路1号')
  const locate = front.getByRole('button', { name: '使用当前位置' })
  await setDevice(page, { 'location.service': 'off' })
  await locate.click()
  await expect(page.getByText('无法获取当前位置')).toBeVisible()
  await setDevice(page, { 'location.service': 'on', location: 'granted' })
  await locate.click()
  await expect(front.getByLabel('详细地址')).toHaveValue('人民路88号')
  await front.getByRole('button', { name: '确认' }).click()
  await expect(front.getByText(/上海市.*人民路88号/)).toBeVisible()
  await expect(front.getByText('服务地址不在服务城市')).toHaveCount(0)
  for (let section = 1; section <= 4; section++) await next.click()
  await front.getByRole('button', { name: '支付宝' }).click()

  await front.getByRole('button', { name: '提交订单' }).click()
  await page.getByRole('dialog', { name: '支付宝' }).getByRole('button', { name: '确认付款', exact: true }).click()
  await expectPage(front, 'cr_order_submit')

  const state = await platform.state()
  expect(Object.values(state.orders).at(-1)).toMatchObject({
    cr: careReceiver.uuid,
    form: { cr_id: 2, cr_province_name: '上海市', cr_detail_address: '人民路88号', cr_address_latitude: 31.23, cr_address_longitude: 121.48 },
  })
  expect(state.people, 'for this order only').toEqual(people)
})
