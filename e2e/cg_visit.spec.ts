import { caregiver, careReceiver } from '../sandbox/scene/accounts'
import { addDays, formatDate } from '../src/core/utils/date_utils'
import { routes } from '../src/presentation/routes'
import { comeBack, expect, expectPage, type Platform, pressBack, setDevice, test } from './app'
import { askForAccompaniment, askForMoney, proveIt, sign, writeReport } from './caregiver'
import { press, tap } from './hand'

const opened = (orderId: number) => routes.cg_order_progress.at({ orderId: String(orderId) })

/** The push message that the care receiver's phone would have sent after an answer to a request. */
const answer = (platform: Platform, orderId: number, requestId: string, msg_type: string, news: object) =>
  platform.push(caregiver.uuid, { msg_type, order_id: orderId, request_id: Number(requestId), ...news })

test('a bath is carried out from the way there to the report', async ({ phone, platform }) => {
  const orderId = await platform.visit({ service_type: 3 })
  const front = await phone('cg', opened(orderId))
  await setDevice(front.page(), { location: 'granted' })
  await press(front, '开始订单')
  await press(front, '开始出发')
  await press(front, '确认抵达')
  await press(front, '确定')
  await press(front, '确认信息')
  await press(front, '确认信息')
  await press(front, '确认信息')
  await press(front, '洗澡完成')
  await press(front, '确定')

  await sign(front)
  await platform.next({ path: '/api/v1/orders/cg/:orderId/tasks/:taskId/complete', drop: true })
  await press(front, '完成')
  await expect(front.page().getByText('网络连接超时，请检查网络后重试')).toBeVisible()
  await press(front, '完成')

  await writeReport(front)
  await press(front, '确定')
  await expectPage(front, 'cg_order_complete')

  const { orders } = await platform.state()
  expect(orders[orderId]).toMatchObject({ status: 4, complete_type: '正常结束', visit: { trips: [{ type_id: 1, latitude: 32.067 }] } })
  expect(orders[orderId]?.visit?.report?.work_summary).toBe('简要工作描述：顺利')
  expect(await platform.asked('/signature'), 'nobody signs twice').toHaveLength(1)
})

test('the family hears of what was done on a dead line, once the phone has seen it', async ({ phone, platform }) => {
  const orderId = await platform.visit({ service_type: 3, tasks: [2, 20], task_id: 2 })
  const front = await phone('cg', opened(orderId))
  const path = '/api/v1/orders/cg/:orderId/tasks'
  const told = async () => (await platform.asked('/send-notification')).map(({ body }) => (body as { msg_type: string }).msg_type)
  const deadLine = async () => {
    await platform.next({ path: `${path}/:taskId/complete`, lose: true })
    await platform.next({ path, drop: true })
  }
  await setDevice(front.page(), { location: 'granted' })
  await press(front, '开始出发')
  await deadLine()
  await press(front, '确认抵达')
  await press(front, '确定')
  await expect(front.page().getByText('网络连接超时，请检查网络后重试')).toBeVisible()
  expect(await told()).toEqual(['cg_set_out_home'])
  await comeBack(front)
  await expect.poll(told).toEqual(['cg_set_out_home', 'cg_arrived_home'])

  await deadLine()
  await writeReport(front)
  await expect(front.page().getByText('网络连接超时，请检查网络后重试')).toBeVisible()
  await comeBack(front)
  await press(front, '确定')
  await expectPage(front, 'cg_order_complete')
  expect(await told()).toEqual(['cg_set_out_home', 'cg_arrived_home', 'cg_order_complete'])
})

test('care by day and night ends a day after its last date', async ({ phone, platform }) => {
  const orderId = await platform.visit({ service_type: 2, task_id: 15 })
  const lastDate = (days: number) => platform.change({ orders: { [orderId]: { form: {
    service_end_date: formatDate(addDays(new Date(), days), 'yyyy-MM-dd'), daily_start_time: '00:00', daily_end_time: '00:00',
  } } } })
  await lastDate(0)
  const front = await phone('cg', opened(orderId))
  const done = front.getByRole('button', { name: '服务完成' })
  await expect(front.getByText(/^服务结束时间/)).toBeVisible()
  await expect(done).toBeDisabled()
  await lastDate(-1)
  await front.page().goto(opened(orderId))
  await tap(done)
  await press(front, '确定')
  await expect(front.getByRole('button', { name: '用户签字' })).toBeVisible()
})

test('a fee is asked for, and its receipts follow also after a restart', async ({ phone, platform }) => {
  const orderId = await platform.visit({ service_type: 1, task_id: 10 })
  const front = await phone('cg', opened(orderId))
  await askForMoney(front, '打车费', '35,5')
  await expect(front.getByText('等待授权...')).toBeVisible()
  await tap(front.getByRole('button', { name: '关闭' }))
  await expect(front.getByRole('button', { name: '完成陪诊' }), 'work goes on meanwhile').toBeEnabled()

  const [requestId = ''] = Object.keys((await platform.state()).orders[orderId]?.requests ?? {})
  // The care receiver agrees, but the push message gets lost, and the phone has ended the app meanwhile.
  await platform.change({ orders: { [orderId]: { requests: { [requestId]: { expense_request_status: 2 } } } } })
  await front.page().goto(opened(orderId))
  await proveIt(front)
  await press(front, '已授权')
  await tap(front.getByRole('button', { name: '打车费' }))
  await expect(front.getByText('¥35.50')).toBeVisible()
  expect((await platform.state()).orders[orderId]?.requests?.[requestId]?.receipt_list).toHaveLength(2)
})

test('whoever ends a visit early is asked for missing receipts before the thanks', async ({ phone, platform }) => {
  const orderId = await platform.visit({ service_type: 1, task_id: 10 })
  const front = await phone('cg', opened(orderId))
  await askForMoney(front)
  await expect(front.getByText('等待授权...')).toBeVisible()
  const [requestId = ''] = Object.keys((await platform.state()).orders[orderId]?.requests ?? {})
  await platform.change({ orders: { [orderId]: { requests: { [requestId]: { expense_request_status: 2 } } } } })
  await comeBack(front)
  await expect(front.getByText('费用已授权!')).toBeVisible()
  await press(front, '关闭')
  await press(front, '异常反馈')
  await front.getByLabel('请描述异常').fill('老人突然不适')
  await press(front, '立即反馈')
  await press(front, '结束订单')
  await press(front, '上传票据')
  await proveIt(front)
  await expectPage(front, 'cg_order_complete')
})

test('a check-up becomes an accompaniment, and a refusal is told', async ({ phone, platform }) => {
  const orderId = await platform.visit({ service_type: 6, task_id: 21 })
  const front = await phone('cg')
  await press(front, '回到进行中订单')
  const ask = async () => {
    await askForAccompaniment(front)
    await expect(front.getByText('等待授权...')).toBeVisible()
    return Object.keys((await platform.state()).orders[orderId]?.requests ?? {}).at(-1)!
  }
  await press(front, '陪诊就医')
  await front.getByLabel('病情描述').fill('跌倒')
  await pressBack(front.page())
  await press(front, '陪诊就医')
  await expect(front.getByLabel('病情描述')).toHaveValue('跌倒')
  await press(front, '关闭')
  await pressBack(front.page())
  await press(front, '取消')
  const refused = await ask()
  await platform.change({ orders: { [orderId]: { requests: { [refused]: { expense_request_status: 3 } } } } })
  const result = 'cr_convert_authorization_result'
  await answer(platform, orderId, refused, result, { expense_request_status: 3, expense_rejection_reason: '价格过高' })
  await expect(front.getByText('用户拒绝您的订单创建: 价格过高')).toBeVisible()
  await press(front, '我知道了')

  const agreed = await ask()
  await front.page().goto(opened(orderId)) // a phone may end the app at any moment
  await press(front, '检查完成')
  await expect(front.getByText('用户仍可能为陪诊就医付费')).toBeVisible()
  await press(front, '返回')
  await platform.change({ orders: { [orderId]: {
    requests: { [agreed]: { expense_request_status: 2 } }, form: { hospital_id: 3201001, subject_name: '骨科' },
  } } })
  await press(front, '检查完成') // the push message about the consent got lost
  await press(front, '明白')
  await expect(front.getByRole('heading', { name: '医院信息核实' })).toBeVisible()
  expect((await platform.state()).orders[orderId]).toMatchObject({ cr: careReceiver.uuid, visit: { done: 3 } })
})
