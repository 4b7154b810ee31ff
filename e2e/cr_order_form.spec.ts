import type { Locator } from '@playwright/test'

import { caregiver, careReceiver } from '../sandbox/scene/accounts'
import { addDays, formatDate } from '../src/core/utils/date_utils'
import { BathType } from '../src/domain/order_options'
import { OrderStatus } from '../src/domain/order_status'
import { routes } from '../src/presentation/routes'
import { expect, expectPage, givePhoto, pressBack, setDevice, test } from './app'
import { check, tap, tapTwice } from './hand'

const place = (serviceId: number) => routes.cr_order_place.at({ serviceId: String(serviceId) })

const next = (front: Locator) => front.getByRole('button', { name: '下一步' })

test('a bath by appointment is paid from the wallet, once', { tag: '@old' }, async ({ phone, platform }) => {
  const front = await phone('cr')
  const { orders: before } = await platform.state()
  const press = (name: string | RegExp) => tap(front.getByRole('button', { name }))
  const kinds = BathType.values.map(({ id, label }) => ({ period_id: id, period_name: label, period_price: 68, period_hours: 1 }))
  await platform.change({ orderOptions: { 3: { daily_service_periods: kinds } } })
  await press(/^服务/)
  await tap(front.getByRole('article').filter({ hasText: '洗澡助浴' }).getByRole('button', { name: '下单' }))
  await tap(next(front))
  await check(front.getByRole('radio', { name: '卧床洗澡' }))
  await tap(next(front))
  await check(front.getByRole('radio', { name: '预约服务' }))
  await expect(next(front)).toBeDisabled()
  for (const part of [/^日期/, /^时间/]) {
    await press(part)
    await press('确认')
    await expect(front.getByRole('button', { name: part })).not.toContainText('请选择')
  }
  await expect(front.getByText('小时'), 'a bath has no hours').toHaveCount(0)
  await tap(next(front))
  for (const extra of ['理发', '护理耗材']) await check(front.getByRole('checkbox', { name: extra }))
  await tap(next(front))
  await platform.next({ path: '/api/v1/orders/cr/order/fee-details', drop: true })
  await press('钱包')
  await press('重新加载')
  await expect(front.getByText('¥254.00')).toBeVisible()

  // While a change isn't confirmed, the button to submit scrolls back to its section.
  await press('洗澡类别')
  await check(front.getByRole('radio', { name: '洗澡间洗澡' }))
  await front.getByText('费用明细').scrollIntoViewIfNeeded()
  await press('提交订单')
  await expect(front.getByText('修改后的内容尚未确认，请先完成修改')).toBeInViewport()
  await check(front.getByRole('radio', { name: '卧床洗澡' }))
  await tap(next(front))

  await press('立即使用')
  await expect(front.getByText('¥204.00')).toBeVisible()
  await platform.change({ wallets: { [careReceiver.uuid]: { discount_balance: 0 } } }) // on another phone
  await tapTwice(front.getByRole('button', { name: '提交订单' }))
  await expect(front.getByText('页面显示 ¥204.00，订单实际需支付 ¥254.00')).toBeVisible()
  await press('继续支付')
  await front.getByRole('textbox', { name: '付款密码' }).fill('246810')
  await press('确认')
  await expect(front.getByText('订单提交成功')).toBeVisible()
  const { orders, wallets } = await platform.state()
  const [id = '', ...others] = Object.keys(orders).filter((id) => !before[id])
  expect(others).toEqual([])
  expect([orders[id]]).toMatchObject([{ cr: careReceiver.uuid, status: OrderStatus.pendingAcceptance.id, form: {
    cr_id: 1, cr_detail_address: '中山北路200号3单元501室', service_start_type_id: 2, payment_id: 1,
    daily_service_period_ids: { period_id: BathType.bedBath.id }, ancillary_option_ids: [112, 113],
  } }])
  expect(wallets[careReceiver.uuid]?.balance).toBe(1286.5 - 254)

  await press('前往订单')
  await expect(front.getByText('待接单')).toBeVisible()
  await platform.change({ orders: { [id]: { status: OrderStatus.accepted.id, cg: caregiver.uuid } } })
  await platform.push(careReceiver.uuid, { msg_type: 'cg_order_accept', order_id: Number(id) })
  await expect(front.getByText('已接单')).toBeVisible()
  await press('返回')
  await press('首页')
  for (const home of [front, await phone('cr')]) {
    await expect(home.getByText('已接单')).toBeVisible()
    await tap(home.getByRole('button', { name: '显示余额' }))
    await expect(home.getByText('1032.50')).toBeVisible()
  }
})

test('a check-up at home is free as often as the membership says', async ({ phone, platform }) => {
  const front = await phone('cr', place(6))
  const submit = front.getByRole('button', { name: '提交订单' })
  const fillIn = async () => {
    await tap(next(front))
    await tap(next(front))
    await expect(next(front)).toBeDisabled()
    await front.getByLabel('检查内容').fill('测量血压')
    await tap(next(front))
    await tap(front.getByRole('button', { name: '支付宝' }))
  }
  await fillIn()
  await expect(front.getByText('可用免费上门检查（剩余1次）')).toBeVisible()
  await expect(front.getByText('合计¥0')).toBeVisible()
  await tap(submit)
  await expect(front.getByText('订单提交成功'), 'without Alipay').toBeVisible()
  const { memberships, wallets } = await platform.state()
  expect(memberships[careReceiver.uuid]).toMatchObject({ home_visit_remaining: 0, checkup_accompany_remaining: 1 })
  expect(wallets[careReceiver.uuid]).toMatchObject({ balance: 1286.5 })

  await platform.change({ memberships: { [careReceiver.uuid]: { home_visit_remaining: 1 } } })
  await front.page().goto(place(6))
  await fillIn()
  await expect(front.getByText('合计¥0')).toBeVisible()
  await platform.change({ memberships: { [careReceiver.uuid]: { home_visit_remaining: 0 } } })
  await tap(submit)
  await expect(front.page().getByText('免费上门检查次数已用完')).toBeVisible()
  await expect(front.getByText('合计¥0'), 'it has its price now').toHaveCount(0)
  await expect(front.getByText('合计¥')).toBeVisible()
})

test('a service can take place at another address', async ({ phone, platform }) => {
  const front = await phone('cr', place(3))
  const page = front.page()
  const change = (what: RegExp) => tap(front.getByRole('button', { name: what }))
  const { people } = await platform.state()

  await change(/王淑芬.*更改/)
  await check(front.getByRole('radio', { name: '王建国' }))
  await tap(front.getByRole('button', { name: '确定' }))
  await expect(front.getByText('服务地址不在服务城市，请更改后继续')).toBeVisible()
  await expect(next(front)).toBeDisabled()

  await change(/苏州市.*更改/)
  await expect(front.getByLabel('详细地址'), 'the place that the order has').toHaveValue('干将东路88号2幢1204室')
  await tap(front.getByRole('button', { name: '所在地区' }))
  for (const name of ['江苏省', '南京市', '秦淮区']) await tap(front.getByRole('button', { name, exact: true }))
  await tap(front.getByRole('button', { name: '确定' }))
  await expect(front.getByRole('button', { name: '确认' }), 'without a street there').toBeDisabled()
  await front.getByLabel('详细地址').fill('不存在路1号')
  await tap(front.getByRole('button', { name: '确认' }))
  await expect(page.getByText('未找到该地址，请检查后重试')).toBeVisible()
  await pressBack(page)
  await expect(front.getByText('苏州市'), 'where the order still is').toBeVisible()

  await platform.change({ position: { latitude: 31.23, longitude: 121.48 } })
  await change(/苏州市.*更改/)
  await expect(front.getByLabel('详细地址'), 'what was typed').toHaveValue('不存在路1号')
  const locate = front.getByRole('button', { name: '使用当前位置' })
  await setDevice(page, { 'location.service': 'off' })
  await tap(locate)
  await expect(page.getByText('无法获取当前位置')).toBeVisible()
  await setDevice(page, { 'location.service': 'on', location: 'granted' })
  await tap(locate)
  await expect(front.getByLabel('详细地址')).toHaveValue('人民路88号')
  await tap(front.getByRole('button', { name: '确认' }))
  await expect(front.getByText(/上海市.*人民路88号/)).toBeVisible()
  await expect(front.getByText('服务地址不在服务城市')).toHaveCount(0)
  for (let section = 1; section <= 4; section++) await tap(next(front))
  await tap(front.getByRole('button', { name: '支付宝' }))

  await expect(front.getByText(/^合计/)).toContainText('¥')
  await tap(front.getByRole('button', { name: '提交订单' }))
  await tap(page.getByRole('dialog', { name: '支付宝' }).getByRole('button', { name: '确认付款', exact: true }))
  await expectPage(front, 'cr_order_submit')

  const state = await platform.state()
  expect(Object.values(state.orders).at(-1)).toMatchObject({
    cr: careReceiver.uuid,
    form: { cr_id: 2, cr_province_name: '上海市', cr_detail_address: '人民路88号', cr_address_latitude: 31.23, cr_address_longitude: 121.48 },
  })
  expect(state.people, 'for this order only').toEqual(people)
})

test('an accompaniment to the hospital is paid in Alipay', async ({ phone, platform }) => {
  const front = await phone('cr', routes.cr_service.at())
  const page = front.page()
  const press = (name: string | RegExp) => tap(front.getByRole('button', { name }).first())
  const order = async () => Object.values((await platform.state()).orders).at(-1)!
  await tap(front.getByRole('article').filter({ hasText: '陪诊就医' }).getByRole('button', { name: '下单' }))
  await expect(front.getByRole('heading', { name: '陪诊就医' })).toBeVisible()
  await pressBack(page)
  await expect(front.getByText('您即将完成下单操作，确认退出吗？')).toBeVisible()
  await press('取消')

  await press('上门陪同')
  await press('下一步')
  await press('帮我预约医院')
  await front.getByLabel('搜索医院').pressSequentially('松鹤中')
  await press('南京松鹤中医院')
  expect(await platform.asked('search-suggest')).toMatchObject([{ query: { keyword: '松鹤中', city_name: '南京市' } }])
  await press('下一步')
  await expect(front.getByText('请填写科室名称或者描述您的症状')).toBeVisible()
  await front.getByLabel('请输入病情描述').fill('膝盖疼')
  for (let section = 5; section <= 8; section++) await press('下一步')
  await press('支付宝')

  const total = front.getByText(/^合计/)
  await expect(total).toHaveText('合计¥408.00')
  await press('立即使用')
  await expect(total).toHaveText('合计¥358.00')
  await tap(front.getByRole('switch', { name: /免费体检陪同/ }))
  await expect(total).toHaveText('合计¥140.00')

  const alipay = page.getByRole('dialog', { name: '支付宝' })
  await press('提交订单')
  await tap(alipay.getByRole('button', { name: '取消付款' }))
  await expectPage(front, 'cr_order_my')
  expect(await order()).toMatchObject({ status: OrderStatus.pendingPayment.id, form: {
    transportation_home_type_id: 1, registration_type_id: 2, condition_description: '膝盖疼', checkup_accompany_used: true,
  } })
})

const dayAhead = (days: number, pattern = 'yyyy-MM-dd') => formatDate(addDays(new Date(), days), pattern)

/** Chooses the first and the last day, in two calendars that open one after the other. */
async function chooseDays(front: Locator, from: number, to: number) {
  await tap(front.getByRole('button', { name: /^日期/ }))
  for (const [title, days] of [['选择开始日期', from], ['选择结束日期', to]] as const) {
    await expect(front.getByRole('heading', { name: title })).toBeVisible()
    const day = front.getByRole('button', { name: dayAhead(days, 'MM月dd日') })
    if (!await day.isVisible()) await tap(front.getByRole('button', { name: '下个月' }))
    await tap(day)
    await tap(front.getByRole('button', { name: '确定' }))
  }
}

async function upload(front: Locator, ...names: string[]) {
  await tap(front.getByRole('button', { name: '上传', exact: true }))
  for (const name of names) await givePhoto(front, '相册', name)
}

test('respite in a hospital lasts several days', async ({ phone, platform }) => {
  const front = await phone('cr', place(2))
  const page = front.page()
  const press = (name: string | RegExp) => tap(front.getByRole('button', { name }).first())
  await tap(front.getByRole('button', { name: '医院', exact: true }))
  await expect(front.getByText('未选择服务医院，请选择医院后继续')).toBeVisible()
  await expect(next(front)).toBeDisabled()
  await front.getByLabel('搜索医院').fill('上海安怀')
  await expect(front.getByText('当地没有找到，以下是其他地区的医院')).toBeVisible()
  await press('上海安怀骨科医院')
  await tap(next(front))

  for (const disease of ['高血压', '高血压']) {
    await front.getByLabel('请输入疾病名称').fill(disease)
    await press('添加')
  }
  await expect(page.getByText('已存在，请勿重复添加')).toBeVisible()
  await tap(front.getByRole('switch', { name: '对药物或食物过敏' }))
  await front.getByLabel('请填写过敏的药物或食物').fill('青霉素')
  await front.getByLabel('请填写过敏的药物或食物').press('Enter')
  await tap(next(front))
  await check(front.getByRole('checkbox', { name: '协助洗漱更衣' }))
  await front.getByLabel('其它需求').fill('喜欢听评弹')
  await tap(next(front))
  await tap(next(front))
  await check(front.getByRole('radio', { name: '全天照看' }))
  await tap(front.getByRole('switch', { name: '单独的床位' }))
  await tap(next(front))

  await chooseDays(front, 10, 15)
  await expect(front.getByText('6天')).toBeVisible()
  await chooseDays(front, 20, 22)
  await press(/^时间/)
  await press('确认')
  await tap(next(front))

  await upload(front, 'blood.png', 'blood.png')
  await expect(page.getByText('请勿重复上传')).toBeVisible()
  await press('确认上传')
  await expect(front.getByRole('button', { name: /^查看/ })).toHaveCount(1)
  await tap(next(front))
  await press('支付宝')
  const total = front.getByText(/^合计/)
  await expect(total).toHaveText('合计¥2700.00')

  await press('修改')
  await front.getByLabel('请输入疾病名称').fill('糖尿病')
  const care = front.locator('section', { has: page.getByRole('heading', { name: '日常照护需求' }) })
  await expect(care.getByRole('checkbox', { name: '协助如厕' })).toBeDisabled()
  await tap(care.getByRole('button', { name: '修改', exact: true }))
  await expect(front.getByText('糖尿病')).toBeVisible()
  await check(care.getByRole('checkbox', { name: '协助如厕' }))
  await expect(care.getByLabel('其它需求')).toHaveValue('喜欢听评弹')
  await tap(care.getByRole('button', { name: '完成', exact: true }))
  await expect(total).toHaveText('合计¥2790.00')

  await press('提交订单')
  await tap(page.getByRole('dialog', { name: '支付宝' }).getByRole('button', { name: '确认付款', exact: true }))
  await expect(front.getByText('订单提交成功')).toBeVisible()
  const { orders, materials, hospitals } = await platform.state()
  const [orderId, { status, form }] = Object.entries(orders).at(-1)!
  expect(status).toBe(OrderStatus.pendingAcceptance.id)
  expect(form).toMatchObject({
    service_start_date: dayAhead(20), service_end_date: dayAhead(22), service_days: 3, daily_hours: 24,
    known_diseases: ['高血压', '糖尿病'], check_options: [{ check_id: 302, check_more_info: ['青霉素'] }], extra_care_info: '喜欢听评弹',
    daily_service_type_id: 47, daily_care_option_ids: [202, 204], daily_service_period_ids: { children_option_ids: [241] },
    report_ids: Object.keys(materials).map(Number),
  })
  expect(hospitals[form.hospital_id!]).toMatchObject({ name: '上海安怀骨科医院' })

  await platform.change({ orderOptions: { 2: { check_options: [] } } })
  await page.goto(routes.cr_order_detail.at({ orderId }))
  await expect(front.getByText('糖尿病'), 'shown without any questions about health, too').toBeVisible()
})

test('care after surgery comes home, and a photo that fails keeps no other back', async ({ phone, platform }) => {
  const front = await phone('cr', place(5))
  const page = front.page()
  const press = (name: string | RegExp) => tap(front.getByRole('button', { name }).first())
  await press('居家')
  await tap(next(front))
  await tap(next(front))
  await expect(front.getByText('请输入手术名称').last()).toBeVisible()
  await front.getByLabel('请输入手术名称').fill('膝关节置换')
  await front.getByLabel('请输入手术位置').fill('左膝')
  await platform.next({ path: '/api/v1/orders/cr/order/file-upload', refuse: '图片无法识别' })
  await upload(front, 'first.png', 'second.png')
  await press('确认上传')
  await expect(page.getByText('图片无法识别')).toBeVisible()
  await expect(front.getByRole('button', { name: /^查看/ })).toHaveCount(1)
  for (const photos of [1, 0]) {
    await press('上传')
    await expect(front.getByRole('button', { name: /^删除/ }), 'one that was taken out does not come back').toHaveCount(photos)
    if (photos) await press(/^删除/)
    await press('关闭')
  }
  for (const section of ['服务对象更多信息', '日常照护需求', '每日服务时长', '选择服务时间']) {
    await tap(next(front))
    await expect(front.getByRole('button', { name: section, expanded: true })).toBeVisible()
  }
  await chooseDays(front, 1, 1)
  await press(/^时间/)
  await press('确认')
  await tap(next(front))
  await press('钱包')
  const total = front.getByText(/^合计/)
  await expect(total).toContainText('¥')
  const price = Number((await total.textContent())?.split('¥')[1])
  await press('提交订单')
  await front.getByRole('textbox', { name: '付款密码' }).fill('246810')
  await press('确认')
  await expect(front.getByText('订单提交成功')).toBeVisible()
  const { orders, materials, wallets } = await platform.state()
  expect(wallets[careReceiver.uuid]?.balance).toBe(1286.5 - price)
  expect(Object.values(orders).at(-1)!.form).toMatchObject({
    daily_service_type_id: 48, cr_detail_address: '中山北路200号3单元501室', service_days: 1, daily_hours: 8,
    surgery_name: '膝关节置换', surgery_position: '左膝', report_ids: Object.keys(materials).map(Number),
  })
})
