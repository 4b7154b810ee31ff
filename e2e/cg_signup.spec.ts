import type { Locator } from '@playwright/test'

import { chooseRegion, expect, expectPage, fillIn, givePhoto, openAccount, pressBack, test } from './app'
import { check, press, tap } from './hand'

const tick = async (front: Locator, ...names: string[]) => {
  for (const name of names) await check(front.getByRole('checkbox', { name }))
}

async function tellWho(front: Locator) {
  await tap(front.getByLabel('性别'))
  await press(front, '女')
  await tap(front.getByLabel('生日')) // waits until the sheet is gone, which typing alone doesn't
  await front.getByLabel('生日').pressSequentially('19850307')
  await expect(front.getByLabel('生日')).toHaveValue('1985/03/07')
  await front.getByLabel('身份证号码').pressSequentially('110105 19850307 002x')
  await fillIn(front, { 姓名: '孙丽华', '身高(cm)': '163', '体重(kg)': '57' })
}

test('a new caregiver registers and lands on the home page, with detours', async ({ page, front, platform }) => {
  test.slow()
  await openAccount(front, 'cg', '13900000014')
  await press(front, '我同意并遵守')

  await test.step('who they are, with both sides of the ID card', async () => {
    await tellWho(front)
    await press(front, '上传身份证人像面')
    await givePhoto(front, '相册')
    await expect(front.getByAltText('身份证人像面')).toBeVisible()
    await expect(front.getByRole('button', { name: '继续' })).toBeDisabled()

    const system = page.getByRole('dialog', { name: /允许此应用/ })
    for (const answer of ['暂不', '可以']) {
      await press(front, '上传身份证国徽面')
      await press(front, '拍照')
      await expect(front.getByText('我们将请求照相机权限用于拍摄证件或资料图片')).toBeVisible()
      await press(front, '允许')
      if (answer === '暂不') await press(system, answer)
      else await givePhoto(front, answer, 'back.png', system)
    }
    await expect(front.getByAltText('身份证国徽面')).toBeVisible()
    // The server gets the data, but the connection breaks before the photos.
    await platform.next({ path: '/api/v1/register/profile/cg/upload-id-images', drop: true })
    await press(front, '继续')
    await expect(page.getByText('出错了，请稍后重试')).toBeVisible()
    await press(front, '继续')
  })

  await test.step('where they live, what they have done and can do', async () => {
    await chooseRegion(front, '北京市', '朝阳区')
    await fillIn(front, { 详细地址: '建国路93号', 联系人姓名: '孙建军', 联系人电话: '13700000042' })
    await press(front, '继续')
    await tick(front, '是否有大专以及以上医疗相关学历', '是否有照顾患者的经历')
    await front.getByLabel('学历详情').pressSequentially('北京卫生职业学院 护理 2006年 ')
    await press(front, '继续')
    await tick(front, '是否接受帮助被照顾人洗澡', '是否可以讲普通话')
  })

  await test.step('back to the photos: nothing is lost, and each page opens once', async () => {
    for (const heading of ['过往经历', '紧急联系人', '身份证国徽面']) {
      await pressBack(page)
      await expect(front.getByRole('heading', { name: heading })).toBeVisible()
    }
    await expect(front.getByAltText('身份证人像面')).toBeVisible()
    await expect(front.getByLabel('身份证号码')).toHaveValue('11010519850307002X')
    await press(front, '继续')
    await expect(front.getByRole('button', { name: '所在地区' })).toHaveText('北京市朝阳区')
    await press(front, '继续')
    await expect(front.getByLabel('学历详情')).toHaveValue('北京卫生职业学院 护理 2006年')
    await press(front, '继续')
    await expect(front.getByRole('checkbox', { name: '是否可以讲普通话' })).toBeChecked()
    await press(front, '继续')
  })

  await test.step('where and at what they want to work', async () => {
    await expect(front.getByRole('radio', { name: '北京市' })).toBeChecked()
    await check(front.getByRole('radio', { name: '上海市' }))
    await press(front, '继续')
    await expect(page.getByText('请至少选择一个服务意向')).toBeVisible()
    await press(front, '洗澡助浴')
    await press(front, '陪诊就医')
    await fillIn(front, { '企业代码 (选填)': 'PARTNER1999' })
    await press(front, '继续')
    await expect(page.getByText('企业代码无效，请核对后重新输入')).toBeVisible()
    await fillIn(front, { '企业代码 (选填)': ' PARTNER2025 ' })
    await press(front, '继续')
    await expect(front.getByRole('heading', { name: '阅读用户条款' })).toBeVisible()
    await pressBack(page)
    await expect(front.getByRole('radio', { name: '上海市' })).toBeChecked()
    await press(front, '继续')
  })

  await expect(front.getByRole('heading', { name: '阅读用户条款' })).toBeVisible()
  await press(front, '继续')
  await expect(front.getByText('您已注册成为我们的初级照护师')).toBeVisible()
  await press(front, '我的主页')
  await expectPage(front, 'cg_home')
  await expect(front.getByText('孙丽华')).toBeVisible()

  const { accounts, cgProfiles, caregivers } = await platform.state()
  const { uuid, registeredAs } = Object.values(accounts).find(({ phone }) => phone === '+8613900000014')!
  expect(registeredAs).toEqual(['cg'])
  expect(caregivers[uuid]).toBeDefined()
  const photo = { name: expect.stringMatching(/^\d+\.jpg$/), size: expect.any(Number) }
  expect(cgProfiles[uuid]).toEqual({
    uuid, name: '孙丽华', gender: '女', birthday: '19850307', height_cm: 163, weight_kg: 57,
    id_card_number: '11010519850307002X', id_images: { front: photo, back: photo },
    province_id: 110000, district_id: 110105, address_detail: '建国路93号',
    emergency_contact_name: '孙建军', emergency_contact_phone: '13700000042',
    has_medical_related_degree: true, degree_detail: '北京卫生职业学院 护理 2006年',
    has_eldery_care_experience_age55: false, has_patient_care_experience: true, understand_hospital_procedure: false,
    willing_handle_patient_waste: false, willing_help_patient_bath: true, capable_lift_heavy_90kg: false,
    capable_speak_mandarin: true, serving_city_ids: [310000], service_ids: [3, 1], company_code: 'PARTNER2025',
  })
  const consents = (await platform.asked('term_consent')).map(({ body }) => body as Record<string, unknown>)
  expect(consents.map(({ role_code }) => role_code)).toEqual(['cg', 'cg'])
  expect(new Set(consents.map(({ terms_version_id }) => terms_version_id)).size).toBe(2)

  await pressBack(page)
  await expect(page, 'the sign-up is behind, so the app is left').toHaveURL('about:blank')
})
