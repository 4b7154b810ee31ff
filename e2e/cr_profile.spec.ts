import { careReceiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { chooseRegion, expect, expectPage, fillIn, givePhoto, test } from './app'
import { tap } from './hand'

test('what a care receiver changes shows on their tabs, and the next order goes to the new address', async ({ phone, platform }) => {
  test.slow()
  const front = await phone('cr')
  const press = (name: string | RegExp) => tap(front.getByRole('button', { name, exact: true }))
  const save = async () => {
    await press('确定')
    await expect(front.getByRole('heading', { name: '个人资料' })).toBeVisible()
  }
  const newPicture = front.locator('img[src*="/pictures/uploads/"]').filter({ visible: true })
  const { email: _, ...before } = (await platform.state()).crProfiles[careReceiver.uuid]!
  await press('我的')
  await press('个人资料')

  await test.step('a picture', async () => {
    await press('更换头像')
    await press('更换头像')
    await givePhoto(front, '相册')
    await platform.next({ path: '/api/v1/register/profile/onboarding/cr/upload-avatar', refuse: '图片太大' })
    await press('确定')
    await expect(front.page().getByText('图片太大')).toBeVisible()
    await save()
    await expect(newPicture).toBeVisible()
  })

  await test.step('body data: what was typed outlives a failure', async () => {
    await press(/^性别/)
    await fillIn(front, { '体重(kg)': '56', '邮件(可选)': 'wang@example.com' })
    await platform.next({ path: '/api/v1/register/profile/cr/basic-info', drop: true })
    await press('确定')
    await expect(front.page().getByText('网络连接超时，请检查网络后重试')).toBeVisible()
    await save()
    await expect(front.getByRole('button', { name: /^性别/ })).toHaveText(/体重56.*wang@example.com/)
    await press(/^性别/)
    await fillIn(front, { '邮件(可选)': '' })
    await save()
    await expect(front.getByRole('button', { name: /^性别/ })).toHaveText(/邮件无/)
  })

  await test.step('address and emergency contact', async () => {
    await press(/中山北路/)
    await chooseRegion(front, '北京市', '朝阳区')
    await fillIn(front, { 详细地址: '不存在路1号' })
    await press('确定')
    await expect(front.page().getByText('地址解析失败，请重新选择后再试')).toBeVisible()
    await fillIn(front, { 详细地址: '建国路93号' })
    await save()
    await platform.change({ crProfiles: { [careReceiver.uuid]: { emergency_contact_name: '王建军' } } }) // by another phone
    await press(/王建国/)
    await fillIn(front, { 紧急联系人电话: '13700000099' })
    await save()
    await expect(front.getByText('13700000099')).toBeVisible()
  })

  await press('返回')
  await expectPage(front, 'cr_mine')
  await expect(newPicture).toBeVisible()
  await press('首页')
  await expect(newPicture).toBeVisible()
  await front.page().goto(routes.cr_order_place.at({ serviceId: '3' }))
  await expect(front.getByText(/北京市朝阳区\s*建国路93号/)).toBeVisible()

  const { city_id: _city, ...rest } = before
  expect((await platform.state()).crProfiles[careReceiver.uuid]).toEqual({
    ...rest, uuid: careReceiver.uuid, avatar: expect.stringContaining('/pictures/'), weight: '56', email: '',
    province_id: 110000, district_id: 110105, address_detail: '建国路93号',
    latitude: expect.any(Number), longitude: expect.any(Number), emergency_contact_name: '王建军', emergency_contact_phone: '13700000099',
  })
})

test('an address of several lines can be read as a whole', { tag: '@old' }, async ({ phone, platform }) => {
  const address = '中山北路200号东方明珠花园二期12号楼3单元1501室，从南门进来左转第二栋，电梯到十五楼'
  await platform.change({ crProfiles: { [careReceiver.uuid]: { address_detail: address } } })
  const field = (await phone('cr', routes.cr_profile_address.at())).getByLabel('详细地址')
  const hidden = () => field.evaluate(({ scrollHeight, clientHeight }) => scrollHeight - clientHeight)
  await expect(field).toHaveValue(address)
  await expect.poll(hidden).toBe(0)
  await field.fill(`${address}，请按门铃，老人走得慢`)
  await expect.poll(hidden).toBe(0)
})
