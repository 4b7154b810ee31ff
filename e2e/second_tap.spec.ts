import { caregiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { expect, expectPage, setDevice, test } from './app'
import { moveBesideThumb, press, pressLong, restingBox, tap, tapBesideThumb, tapTwice } from './hand'

/** On a slow phone, impatient people tap again after this time. */
const IMPATIENT_MS = 900

test('a second tap never answers what nobody has read', async ({ phone, platform }) => {
  await platform.change({ accounts: { [caregiver.uuid]: { pendingTerms: [1, 2] } } })
  const helper = await phone('cg')
  await setDevice(helper.page(), { location: 'granted' })
  await press(helper, '接单')
  await tapTwice(helper.getByRole('button', { name: '确认' }), IMPATIENT_MS)
  await expect(helper.getByText('2/2', { exact: true }), 'the second agreement is still to be read').toBeVisible()
  expect(await platform.asked('/batch-agreement')).toEqual([])
  await press(helper, '确认')

  await press(helper, '切换到列表')
  await tapTwice(helper.getByRole('button', { name: '开始接单' }), IMPATIENT_MS)
  await expect(helper.getByRole('button', { name: '停止接单' }), 'and nothing asks whether to stop').toBeVisible()

  const orderId = await platform.visit({ service_type: 1, task_id: 4 })
  await helper.page().goto(routes.cg_order_progress.at({ orderId: String(orderId) }))
  await expect(helper.getByRole('heading', { name: '用户信息核实' })).toBeVisible()
  const delay = 1000 // the next task comes long after the tap
  await platform.next({ path: '/api/v1/orders/cg/:orderId/tasks/:taskId/complete', delay })
  await tapTwice(helper.getByRole('button', { name: '确认信息' }), delay + IMPATIENT_MS)
  await expect(helper.getByRole('heading', { name: '医院信息核实' })).toBeVisible()
  expect((await platform.state()).orders[orderId]?.visit?.clock, 'nobody pays for the time yet').toBeUndefined()

  const family = await phone('cr', routes.cr_order_place.at({ serviceId: '2' }))
  await press(family, '居家')
  await tapTwice(family.getByRole('button', { name: '下一步' }), IMPATIENT_MS)
  await expect(family.getByRole('switch', { name: '对药物或食物过敏' })).not.toBeChecked()

  await family.page().goto(routes.cr_mine.at())
  await tapTwice(family.getByRole('button', { name: '退出登录' }), IMPATIENT_MS)
  await expect(family.getByText('确定退出登录？'), 'beside a question is no answer to it either').toBeVisible()
})

test('a finger that rests presses a button, and so does one beside a thumb that holds the phone', { tag: '@old' }, async ({ phone }) => {
  const front = await phone('cr')
  const details = front.getByRole('button', { name: '查看详情' }).first()
  // A hand that touches a button while the thumb scrolls on presses nothing.
  const { x, y } = await restingBox(details)
  await moveBesideThumb(front.page(), [{ x: x + 9, y: y + 9 }], undefined, undefined, 40)
  await tapBesideThumb(details)
  await expectPage(front, 'guest_service_detail')
  await press(front, '返回')
  await pressLong(front.getByRole('button', { name: '我的', exact: true }))
  await tapBesideThumb(front.getByRole('button', { name: '个人资料' }))
  await expectPage(front, 'cr_profile')

  await front.page().goto(routes.cr_service.at())
  await pressLong(front.getByText(/^照护师全程陪同就医/))
  await expectPage(front, 'guest_service_detail')

  await front.page().goto(routes.guest_contact_us.at())
  const field = front.getByLabel('留言内容')
  await tapBesideThumb(field)
  await expect(field, 'and text can be written').toBeFocused()
})

test('a wheel gives the time that it shows, even to a hand that is still on it', async ({ phone }) => {
  const front = await phone('cr', routes.cr_order_place.at({ serviceId: '3' }))
  await press(front, '下一步')
  await tap(front.getByRole('radio', { name: '卧床洗澡' }))
  await press(front, '下一步')
  await tap(front.getByRole('radio', { name: '预约服务' }))
  const field = front.getByRole('button', { name: /^时间/ })
  const hours = front.getByRole('listbox').first()
  await tap(field)
  await hours.press('Home')
  await press(front, '确认')
  await expect(field).toHaveText(/00:/)
  await tap(field)
  const { x, y } = await restingBox(hours)
  await tapBesideThumb(front.getByRole('button', { name: '确认' }), { x: x + 20, y: y + 120 }, { x: x + 20, y: y + 20 })
  await expect(field).not.toHaveText(/00:/)
})

test('a hand that hammers on its call for help never takes it back', async ({ phone }) => {
  const front = await phone('cr')
  await front.page().setViewportSize({ width: 360, height: 600 })
  const call = front.getByRole('button', { name: '紧急呼叫' })
  await call.evaluate((button) => button.scrollIntoView({ block: 'end' }))
  const { y, height } = await restingBox(call)
  await tap(call)
  const cancel = await restingBox(front.getByRole('button', { name: '取消' }))
  expect(cancel.y, 'wherever the page was scrolled to').toBeGreaterThan(y + height / 2)
})
