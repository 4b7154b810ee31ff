import { expect, type Locator } from '@playwright/test'

import { fillIn, givePhoto } from './app'
import { moveBesideThumb, press, restingBox, tap } from './hand'

/* Steps of a caregiver that several journeys share. */

export async function addPhoto(front: Locator) {
  await press(front, '上传')
  await givePhoto(front, '相册')
  await press(front, '确认上传')
}

/** Draws a line where the care receiver signs; a tap before it doesn't count. */
export async function sign(front: Locator) {
  await press(front, '用户签字')
  const box = await restingBox(front.getByLabel('签字区域'))
  const { mouse } = front.page()
  await mouse.click(box.x + 40, box.y + 60)
  const done = front.getByRole('button', { name: '完成', exact: true })
  await expect(done, 'a dot is no signature').toBeDisabled()
  await moveBesideThumb(front.page(), [40, 80, 120].map((way) => ({ x: box.x + way, y: box.y + way })))
  await expect(done).toBeEnabled()
  await mouse.move(box.x + 40, box.y + 60)
  await mouse.down()
  await front.getByRole('button', { name: '清除' }).press('Enter')
  await mouse.move(box.x + 160, box.y + 120, { steps: 5 })
  await expect(done, 'a hand that lay there while it was emptied writes nothing').toBeDisabled()
  await mouse.up()
  await mouse.move(box.x + 40, box.y + 60)
  await mouse.down()
  await mouse.move(box.x + 160, box.y + 120, { steps: 5 })
  await mouse.up()
}

export async function writeReport(front: Locator) {
  await press(front, '填写报告')
  for (const name of ['简要工作描述', '任务执行情况', '遇到的问题及处理方式']) await front.getByLabel(name).fill(`${name}：顺利`)
  await press(front, '完成')
}

/** The caregiver has paid something during the visit, and asks the care receiver to pay it back. */
export async function askForMoney(front: Locator, name = '打车费', amount = '35.5') {
  await press(front, '费用录入')
  await fillIn(front, { 费用类型: name, 费用金额: amount })
  await front.page().touchscreen.tap(180, 8) // above the sheet, as people do to close the keyboard
  await addPhoto(front)
  await press(front, '申请授权')
}

/** The caregiver sends the receipts, once the care receiver has agreed to pay. */
export async function proveIt(front: Locator) {
  await expect(front.getByText('费用已授权!')).toBeVisible()
  await addPhoto(front)
  await press(front, '完成授权')
  await press(front, '我知道了')
}

/** The care receiver should see a doctor: the caregiver asks to turn the check-up into an accompaniment. */
export async function askForAccompaniment(front: Locator) {
  await press(front, '陪诊就医')
  await front.getByLabel('搜索医院').fill('康和')
  await tap(front.getByRole('button', { name: '南京康和综合医院' }))
  await front.getByLabel('科室').fill('骨科')
  await front.getByLabel('病情描述').fill('跌倒后膝盖肿胀')
  await press(front, '申请授权')
}
