import { careReceiver } from '../sandbox/scene/accounts'
import { expect, expectPage, givePhoto, test } from './app'
import { check, press, tap, uncheck } from './hand'

test('a visit is put on record with photos and its order, changed and deleted', async ({ phone, platform }) => {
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
  const upload = '/api/v1/cr/user/medical_history/upload_image'
  await platform.next({ path: upload, drop: true })
  await press(front, '上传')
  await givePhoto(front, '相册')
  await expect(front.getByRole('button', { name: '相册' }), 'who goes by keys adds the next from there').toBeFocused()
  await press(front, '确认上传')
  await expect(page.getByText('出错了，请稍后重试')).toBeVisible()
  await platform.next({ path: upload, delay: 1500 })
  await press(front, '上传')
  await press(front, '确认上传') // the photo is still there
  await expect(front.getByRole('button', { name: '确定' }), 'which would save without it').toBeDisabled()
  await expect(front.getByRole('button', { name: '查看资料1' })).toBeVisible()
  await press(front, '上传')
  await givePhoto(front, '相册')
  await press(front, '确认上传')
  await expect(front.getByRole('button', { name: '查看资料2' })).toBeVisible()

  // The order ends while somebody types, and the visit was part of it all the same.
  await expect(front.getByRole('switch')).toBeChecked()
  await platform.change({ orders: { [orderId]: { status: 4 } } })
  await platform.push(careReceiver.uuid, { msg_type: 'cg_order_complete', order_id: orderId })
  await expect(page.getByRole('button', { name: /订单/ }).last()).toBeVisible()
  await platform.next({ path: '/api/v1/cr/user/my_health', delay: 1500 })
  await press(front, '确定')
  await expectPage(front, 'cr_my_health')
  expect(await front.getByText('暂无就诊历史').count(), 'who reads that adds it twice').toBe(0)
  const record = () => platform.state().then(({ medicalRecords }) =>
    Object.values(medicalRecords).find(({ uuid }) => uuid === careReceiver.uuid))
  await expect(front.getByText('骨科复查')).toBeVisible()
  expect(await record()).toMatchObject({ order_id: orderId, materials: [{ id: 1 }, { id: 2 }] })

  // Another order has begun: turning its switch on and off again leaves the visit where it was.
  await platform.visit({ service_type: 3, task_id: 13 })
  await tap(front.getByText('骨科复查'))
  await platform.next({ path: upload, drop: true })
  await press(front, '继续上传')
  await givePhoto(front, '相册')
  await press(front, '确认上传')
  await expect(page.getByText('网络连接超时')).toBeVisible()
  await press(front, '修改')
  await check(front.getByRole('switch'))
  await uncheck(front.getByRole('switch'))
  await expect(front.getByLabel('就诊项目')).toHaveValue('骨科复查')
  await press(front, '上传')
  await givePhoto(front, '相册')
  await press(front, '确认上传')
  // It gets lost on its way, while another phone adds a photo.
  const detail = '/api/v1/cr/user/medical_history/detail'
  await platform.next({ path: detail, method: 'POST', drop: true, delay: 1500 })
  const sent = page.waitForRequest((request) => request.method() === 'POST' && request.url().endsWith(detail))
  await press(front, '确定')
  await sent
  const [id, { materials }] = Object.entries((await platform.state()).medicalRecords)
    .find(([, { uuid }]) => uuid === careReceiver.uuid)!
  await platform.change({ medicalRecords: { [id]: { materials: [...materials, { id: 3, url: '/pictures/hospital.svg' }] } } })
  await expect(page.getByText('网络连接超时')).toBeVisible()
  await front.getByLabel('就诊项目').fill('骨科第二次复查')
  await press(front, '确定')
  await expect(front.getByText('就诊项目：骨科第二次复查')).toBeVisible()
  await press(front, '删除资料1')
  await press(front, '删除')
  await expect(front.getByRole('button', { name: /^查看资料/ })).toHaveCount(3)
  expect(await record()).toMatchObject({ title: '骨科第二次复查', order_id: orderId, materials: [{ id: 2 }, { id: 3 }, { id: 4 }] })
  await platform.next({ path: detail, method: 'GET', times: 2, delay: 1500 })
  await press(front, '继续上传')
  await press(front, '确认上传') // the photo that got lost before all this
  await expect(page.getByText('上传成功')).toBeVisible()
  await expect(front.getByRole('button', { name: '继续上传' }), 'who sees no photo yet adds it twice').toBeDisabled()
  await expect(front.getByRole('button', { name: /^查看资料/ })).toHaveCount(4)

  // Another one arrives, and nobody hears of that before "修改".
  await platform.next({ path: upload, lose: true, delay: 1500 })
  const uploaded = page.waitForRequest((request) => request.url().includes(upload))
  await press(front, '继续上传')
  await givePhoto(front, '相册')
  await press(front, '确认上传')
  await uploaded
  await platform.next({ path: detail, method: 'GET', drop: true })
  await expect(page.getByText('网络连接超时')).toBeVisible()
  await press(front, '修改')
  await expectPage(front, 'cr_medical_record_edit')
  await press(front, '返回')
  await expect(front.getByRole('button', { name: /^查看资料/ })).toHaveCount(5)
  await press(front, '继续上传')
  await expect(page.getByText('上传成功'), 'without asking for it again').toBeVisible()

  await platform.next({ path: '/api/v1/cr/user/medical_history', method: 'DELETE', refuse: '暂时无法删除' })
  for (const words of ['暂时无法删除', '删除成功']) {
    await press(front, '删除')
    await press(front, '删除')
    await expect(page.getByText(words)).toBeVisible()
  }
  await expect(front.getByText('暂无就诊历史')).toBeVisible()
})
