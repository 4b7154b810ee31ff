import { careReceiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { expect, expectPage, givePhoto, test } from './app'
import { check, press, tap, uncheck } from './hand'

const UPLOAD = '/api/v1/cr/user/medical_history/upload_image'
const DETAIL = '/api/v1/cr/user/medical_history/detail'

test('a visit is put on record with photos and its order, and deleted', async ({ phone, platform }) => {
  await platform.change({ medicalRecords: { 301: null, 302: null, 303: null, 304: null } })
  const orderId = await platform.visit({ service_type: 3, task_id: 13 })
  const front = await phone('cr')
  const page = front.page()
  await press(front, '我的')
  await press(front, '我的健康')
  await press(front, '立即添加')
  await press(front, '确定')
  await expect(page.getByText('请输入就诊项目', { exact: true }).last()).toBeVisible()
  await front.getByLabel('就诊项目').fill('骨科复查')
  await press(front, '确定')
  await expect(page.getByText('请选择就诊日期')).toBeVisible()
  await tap(front.getByRole('button', { name: /^日期/ }))
  await press(front, '确定')
  await platform.next({ path: UPLOAD, drop: true })
  await press(front, '上传')
  await givePhoto(front, '相册')
  await expect(front.getByRole('button', { name: '相册' }), 'who goes by keys adds the next from there').toBeFocused()
  await press(front, '确认上传')
  await expect(page.getByText('出错了，请稍后重试')).toBeVisible()
  await platform.next({ path: UPLOAD, delay: 1500 })
  await press(front, '上传')
  await press(front, '确认上传') // the photo is still there
  await expect(front.getByRole('button', { name: '确定' }), 'which would save without it').toBeDisabled()
  await expect(front.getByRole('button', { name: '查看资料1' })).toBeVisible()
  await press(front, '上传')
  await givePhoto(front, '相册')
  await press(front, '确认上传')
  await expect(front.getByRole('button', { name: '查看资料2' })).toBeVisible()

  // The order ends while the care receiver fills in the form. The record has to belong to that order all the same.
  await expect(front.getByRole('switch')).toBeChecked()
  await platform.change({ orders: { [orderId]: { status: 4 } } })
  await platform.push(careReceiver.uuid, { msg_type: 'cg_order_complete', order_id: orderId })
  await expect(page.getByRole('button', { name: /订单/ }).last()).toBeVisible()
  await platform.next({ path: '/api/v1/cr/user/my_health', delay: 1500 })
  await press(front, '确定')
  await expectPage(front, 'cr_my_health')
  expect(await front.getByText('暂无就诊历史').count(), 'who reads that adds it twice').toBe(0)
  const { medicalRecords } = await platform.state()
  expect(Object.values(medicalRecords).find(({ uuid }) => uuid === careReceiver.uuid))
    .toMatchObject({ order_id: orderId, materials: [{ id: 1 }, { id: 2 }] })

  await tap(front.getByText('骨科复查'))
  await platform.next({ path: '/api/v1/cr/user/medical_history', method: 'DELETE', refuse: '暂时无法删除' })
  for (const words of ['暂时无法删除', '删除成功']) {
    await press(front, '删除')
    await press(front, '删除')
    await expect(page.getByText(words)).toBeVisible()
  }
  await expect(front.getByText('暂无就诊历史')).toBeVisible()
})

test('a change to a visit leaves its order and the photos of another phone, and arrives at the second try', async ({ phone, platform }) => {
  await platform.visit({ service_type: 3, task_id: 13 }) // a running order, which isn't the one of the record
  const front = await phone('cr', routes.cr_medical_record.at({ recordId: 301 }))
  const page = front.page()
  await press(front, '修改')
  await check(front.getByRole('switch'))
  await uncheck(front.getByRole('switch'))
  await expect(front.getByLabel('就诊项目')).toHaveValue('心内科复诊')
  await press(front, '上传')
  await givePhoto(front, '相册')
  await press(front, '确认上传')
  await platform.next({ path: DETAIL, method: 'POST', drop: true, delay: 1500 })
  const sent = page.waitForRequest((request) => request.method() === 'POST' && request.url().endsWith(DETAIL))
  await press(front, '确定')
  await sent
  const { materials } = (await platform.state()).medicalRecords[301]!
  await platform.change({ medicalRecords: { 301: { materials: [...materials, { id: 3, url: '/pictures/hospital.svg' }] } } })
  await expect(page.getByText('网络连接超时')).toBeVisible()
  await front.getByLabel('就诊项目').fill('心内科第二次复诊')
  await press(front, '确定')
  await expect(front.getByText('就诊项目：心内科第二次复诊')).toBeVisible()
  await press(front, '删除门诊病历')
  await press(front, '删除')
  await expect(front.getByRole('button', { name: /^查看/ })).toHaveCount(3)
  expect((await platform.state()).medicalRecords[301])
    .toMatchObject({ title: '心内科第二次复诊', order_id: 1001, materials: [{ id: 2 }, { id: 3 }, { id: 4 }] })
})

test('a photo that got lost waits to be sent again, one whose answer got lost is there', async ({ phone, platform }) => {
  const front = await phone('cr', routes.cr_medical_record.at({ recordId: 304 }))
  const page = front.page()
  const photos = front.getByRole('button', { name: /^查看资料/ })
  await platform.next({ path: UPLOAD, drop: true })
  await press(front, '立即上传')
  await givePhoto(front, '相册')
  await press(front, '确认上传')
  await expect(page.getByText('网络连接超时')).toBeVisible()
  await press(front, '修改')
  await press(front, '返回')
  await platform.next({ path: DETAIL, method: 'GET', times: 3, delay: 1500 })
  await press(front, '立即上传')
  await press(front, '确认上传') // the photo is still there
  await expect(page.getByText('上传成功')).toBeVisible()
  await expect(front.getByRole('button', { name: '立即上传' }), 'who sees no photo yet adds it twice').toBeDisabled()
  await expect(photos).toHaveCount(1)

  await platform.next({ path: UPLOAD, lose: true, delay: 1500 })
  const uploaded = page.waitForRequest((request) => request.url().includes(UPLOAD))
  await press(front, '继续上传')
  await givePhoto(front, '相册')
  await press(front, '确认上传')
  await uploaded
  await expect(front.getByRole('button', { name: '修改' }), 'a photo from there would hide whether it arrives').toBeDisabled()
  await expect(photos).toHaveCount(2)
  expect(await platform.asked(UPLOAD)).toHaveLength(3)
})
