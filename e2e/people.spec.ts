import type { Locator } from '@playwright/test'

import { careReceiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { chooseRegion, expect, fillIn, test } from './app'
import { check, press, tap } from './hand'

const PEOPLE = '/api/v1/cr/user/service_object'

async function fillInPerson(front: Locator) {
  await fillIn(front, {
    姓名: '欧阳建国', 生日: '19480316', '体重(kg)': '61.5', 联系电话: '13700000024',
    详细地址: '世纪大道100号', 联系人姓名: '欧阳明', 联系人电话: '13700000025',
  })
  await tap(front.getByLabel('性别'))
  await tap(front.getByRole('button', { name: '男', exact: true }))
  await chooseRegion(front, '上海市', '浦东新区')
}

test('a care receiver keeps the people for whom they book', async ({ phone, platform }) => {
  await platform.next({ path: PEOPLE, refuse: '系统维护中' })
  const front = await phone('cr')
  const page = front.page()
  const press = (name: string) => tap(front.getByRole('button', { name, exact: true }))
  const peopleNow = async () => (await platform.state()).people[careReceiver.uuid]!
  await press('我的')
  await press('下单设置')
  await press('服务对象')
  await expect(front.getByText('系统维护中')).toBeVisible()
  await expect(front.getByText('暂无默认服务对象')).toHaveCount(0)
  await press('重新加载')

  await test.step('somebody new, who becomes the default', async () => {
    await press('添加')
    await press('确认')
    for (const gap of ['请输入姓名', '请选择性别', '生日不能为空', '体重不能为空', '手机号不能为空', '请输入联系人姓名']) {
      await expect(front.getByText(gap).first()).toBeVisible()
    }
    await expect(front.getByLabel('姓名', { exact: true })).toBeFocused()
    expect(await platform.asked(`${PEOPLE}/detail`)).toEqual([])
    await fillInPerson(front)
    await check(front.getByRole('switch', { name: '设为默认服务对象' }))
    await press('确认')
    await expect(page.getByText('添加成功')).toBeVisible()
    await expect(front.getByText('欧阳建国')).toHaveCount(2)
  })

  await test.step('another default', async () => {
    await press('设置')
    await expect(front.getByRole('radio', { name: '欧阳建国' })).toBeChecked()
    await check(front.getByRole('radio', { name: '王建国' }))
    await press('确定')
    await expect(front.getByText('王建国')).toHaveCount(2)
  })

  await test.step('a change keeps everything else', async () => {
    const before = (await peopleNow())[3]
    await platform.next({ path: `${PEOPLE}/detail`, refuse: '系统维护中' })
    await press('李秀兰')
    await expect(front.getByText('系统维护中')).toBeVisible()
    await expect(front.getByRole('button', { name: '确认' })).toHaveCount(0)
    await press('重新加载')
    await fillIn(front, { 联系电话: '13700000026' })
    await press('确认')
    await expect(page.getByText('更新成功')).toBeVisible()
    expect((await peopleNow())[3]).toEqual({ ...before, phone: '13700000026' })

    await press('李秀兰')
    await expect(front.getByRole('button', { name: '所在地区' })).toHaveText('江苏省南京市秦淮区')
    await fillIn(front, { 详细地址: '长乐路1号' })
    await press('确认')
    await expect(front.getByRole('heading', { name: '默认服务对象' })).toBeVisible()
    expect((await platform.asked('/geocoder/v1')).at(-1)?.query.address).toBe('江苏省南京市秦淮区长乐路1号')
    expect((await peopleNow())[3]).toMatchObject({ district_id: 320104, address_detail: '长乐路1号' })
  })

  await test.step('somebody less, whose city the platform no longer knows', async () => {
    await platform.change({ people: { [careReceiver.uuid]: { 3: { city_id: 999999 } } } })
    await press('李秀兰')
    await fillIn(front, { 详细地址: '长乐路2号' })
    await press('确认')
    await expect(page.getByText('请选择所在地区')).toBeVisible()
    await press('删除')
    await press('取消')
    await press('删除')
    await platform.next({ path: PEOPLE, method: 'GET', drop: true, times: 2 })
    await tap(front.getByRole('button', { name: '删除' }))
    await expect(page.getByText('删除成功')).toBeVisible()
    await expect(front.getByText('内容未能更新')).toBeVisible()
    await expect(page.getByText('出错了'), 'it is done').toHaveCount(0)
    await press('重新加载')
    await expect(front.getByText('李秀兰')).toHaveCount(0)
    expect(Object.values(await peopleNow()).map(({ full_name }) => full_name)).toEqual(['王淑芬', '王建国', '欧阳建国'])
  })
})

test('an order is for the person just added, or for whom the care receiver chooses meanwhile', async ({ phone, platform }) => {
  const { uuid } = careReceiver
  const front = await phone('cr', routes.cr_order_place.at({ serviceId: '3' }))
  const person = (name: string) => front.getByRole('radio', { name })
  await tap(front.getByRole('button', { name: /王淑芬.*更改/ }))
  await press(front, '添加')
  await fillInPerson(front)
  const { people } = await platform.state()
  await platform.change({ people: { [uuid]: { 8: { ...people[uuid]![2], full_name: '周桂英' } } } }) // on another phone
  await platform.next({ path: '/api/v1/orders/cr/order', refuse: '系统维护中', times: 2, delay: 1500 })
  await press(front, '确认')
  await expect(front.getByRole('button', { name: '确定' }), 'it would be for the one before').toBeDisabled()
  await press(front, '添加') // because the new person isn't in the list yet
  await press(front, '返回')
  await press(front, '重新加载')
  await expect(person('周桂英')).toBeVisible()
  await expect(person('欧阳建国')).toBeChecked()

  await press(front, '添加')
  await fillInPerson(front)
  await platform.next({ path: '/api/v1/orders/cr/order', refuse: '系统维护中' })
  await press(front, '确认')
  await check(person('王建国'))
  await press(front, '重新加载')
  await expect(person('欧阳建国')).toHaveCount(2)
  await expect(person('王建国')).toBeChecked()
})
