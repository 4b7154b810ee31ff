import { caregiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { chooseRegion, expect, expectPage, fillIn, givePhoto, test } from './app'
import { check, tap, uncheck } from './hand'

const INFO = '/api/v1/profile/cg/user/info'

test('a caregiver changes what they have told, and nothing else changes with it', async ({ phone, platform }) => {
  test.slow()
  await platform.change({ cgProfiles: { [caregiver.uuid]: { avatar: null } } })
  const profileNow = async () => (await platform.state()).cgProfiles[caregiver.uuid]!
  const { city_id: _, ...rest } = await profileNow()
  const front = await phone('cg')
  const toast = (text: string) => expect(front.page().getByText(text)).toBeVisible()
  const press = (name: string | RegExp) => tap(front.getByRole('button', { name, exact: true }))
  const save = async () => {
    await press('确定')
    await expect(front.getByRole('heading', { name: '个人资料' })).toBeVisible()
  }

  await test.step('a profile that does not load has no values, and no forms', async () => {
    await platform.next({ path: INFO, refuse: '系统维护中' })
    await press('完善个人资料')
    await expect(front.getByText('系统维护中')).toBeVisible()
    await expect(front.getByText('点击添加')).toHaveCount(0)
    await press('重新加载')
  })

  await test.step('a picture, after which the home page asks for nothing', async () => {
    await press('更换头像')
    await press('更换头像')
    await givePhoto(front, '相册')
    await platform.next({ path: '/api/v1/onboarding/cg/upload-avatar', refuse: '图片太大' })
    await press('确定')
    await toast('图片太大')
    await press('确定')
    await toast('头像更新成功')
    await expect(front.getByRole('heading', { name: '个人资料' })).toBeVisible()
    await press('返回')
    await expectPage(front, 'cg_home')
    await expect(front.getByText('完善个人资料')).toHaveCount(0)
    await press('我的')
    await press('个人资料')
  })

  await test.step('body data, and no e-mail any more', async () => {
    await press(/^性别/)
    await fillIn(front, { '身高(cm)': '300', '邮件(可选)': '' })
    await expect(front.getByText('身高不能高于250cm')).toBeVisible()
    await expect(front.getByRole('button', { name: '确定' })).toBeDisabled()
    await fillIn(front, { '身高(cm)': '170' })
    await platform.next({ path: INFO, refuse: '系统维护中' })
    await save()
    await toast('保存成功')
    await expect(front.getByText('内容未能更新'), 'saved, and yet the old values').toBeVisible()
    await press('重新加载')
    await expect(front.getByRole('button', { name: /^性别/ })).toHaveText(/身高170.*邮件无/)
  })

  await test.step('address and emergency contact', async () => {
    await press(/江东中路/)
    await expect(front.getByRole('button', { name: '所在地区' })).toHaveText('南京市')
    await chooseRegion(front, '北京市', '朝阳区')
    await fillIn(front, { 详细地址: '建国路93号' })
    await save()
    await press(/^北京市\s*建国路93号/)
    await press('返回')
    await press(/李国平/)
    await fillIn(front, { 紧急联系人姓名: '李国安' })
    await save()
    await expect(front.getByText('李国安')).toBeVisible()
  })

  await test.step('answers, also the last one', async () => {
    await press('过往经历')
    const boxes = front.getByRole('checkbox')
    await front.getByLabel('学历详情').fill('')
    for (const box of await boxes.all()) await uncheck(box)
    await save()
    await press('过往经历')
    await expect(boxes.first()).not.toBeChecked()
    await expect(front.getByRole('button', { name: '确定' }), 'there is nothing to save').toBeDisabled()
    await press('返回')
  })

  await test.step('another city, another service, a company', async () => {
    await press('服务意向')
    await expect(front.getByRole('radio', { name: '南京市' })).toBeChecked()
    await check(front.getByRole('radio', { name: '上海市' }))
    await press('洗澡助浴')
    await press('上门检查')
    await save()
    await platform.next({ path: '/api/v1/bind/codes', refuse: '尚未绑定企业', times: 2 })
    await press('企业代码')
    await fillIn(front, { 企业代码: 'PARTNER2025' })
    await press('确定')
    await toast('保存成功')
    await expect(front.getByRole('heading', { name: '个人资料' })).toBeVisible()
    await press('企业代码')
    await expect(front.getByLabel('企业代码')).toHaveValue('PARTNER2025')
  })

  expect(await profileNow()).toEqual({
    ...rest, uuid: caregiver.uuid, avatar: expect.stringContaining('/pictures/'), height_cm: 170, email: '',
    province_id: 110000, district_id: 110105, address_detail: '建国路93号', emergency_contact_name: '李国安',
    has_medical_related_degree: false, degree_detail: '', has_eldery_care_experience_age55: false,
    has_patient_care_experience: false, understand_hospital_procedure: false,
    serving_city_ids: [310000], service_ids: [1, 6], company_code: 'PARTNER2025',
  })
})

test('who works in a city that is no longer served is not moved to another one unasked', async ({ phone, platform }) => {
  await platform.change({ cgProfiles: { [caregiver.uuid]: { serving_city_ids: [320500] } } })
  const front = await phone('cg', routes.cg_profile_service_intention.at())
  await tap(front.getByRole('button', { name: '上门检查' }))
  await tap(front.getByRole('button', { name: '确定' }))
  await expect(front.page().getByText('请选择服务城市', { exact: true })).toHaveCount(2)
  expect(await platform.asked('preferences-info')).toEqual([])
})
