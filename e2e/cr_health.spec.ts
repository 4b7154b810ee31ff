import { careReceiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { expect, givePhoto, test } from './app'
import { press, tap } from './hand'

test('a visit is put on record with photos and its order, changed and deleted', async ({ phone, platform }) => {
  await platform.change({ medicalRecords: { 301: null, 302: null, 303: null, 304: null } })
  const orderId = await platform.visit({ service_type: 3, task_id: 13 })
  const front = await phone('cr', routes.cr_my_health.at())
  const page = front.page()
  await press(front, '立即添加')
  await press(front, '确定')
  await expect(page.getByText('请输入就诊项目', { exact: true }).last()).toBeVisible()
  await front.getByLabel('就诊项目').fill('骨科复查')
  await press(front, '确定')
  await expect(page.getByText('请选择就诊日期')).toBeVisible()
  await tap(front.getByRole('button', { name: /^日期/ }))
  await press(front, '确定')
  for (const name of ['资料1', '资料2']) {
    await press(front, '上传')
    await givePhoto(front, '相册')
    await press(front, '确认上传')
    await expect(front.getByRole('button', { name: `查看${name}` })).toBeVisible()
  }
  await expect(front.getByRole('switch')).toBeChecked()
  await press(front, '确定')
  const record = () => platform.state().then(({ medicalRecords }) =>
    Object.values(medicalRecords).find(({ uuid }) => uuid === careReceiver.uuid))
  await expect(front.getByText('骨科复查')).toBeVisible()
  expect(await record()).toMatchObject({ order_id: orderId, materials: [{ id: 1 }, { id: 2 }] })

  await platform.change({ orders: { [orderId]: { status: 4 } } })
  await tap(front.getByText('骨科复查'))
  await press(front, '修改')
  await expect(front.getByLabel('就诊项目')).toHaveValue('骨科复查')
  await front.getByLabel('就诊项目').fill('骨科第二次复查')
  await press(front, '确定')
  await expect(front.getByText('就诊项目：骨科第二次复查')).toBeVisible()
  await press(front, '删除资料1')
  await press(front, '删除')
  await expect(front.getByRole('button', { name: /^查看资料/ })).toHaveCount(1)
  expect(await record()).toMatchObject({ title: '骨科第二次复查', order_id: orderId, materials: [{ id: 2 }] })

  await platform.next({ path: '/api/v1/cr/user/medical_history', method: 'DELETE', refuse: '暂时无法删除' })
  for (const words of ['暂时无法删除', '删除成功']) {
    await press(front, '删除')
    await press(front, '删除')
    await expect(page.getByText(words)).toBeVisible()
  }
  await expect(front.getByText('暂无就诊历史')).toBeVisible()
})
