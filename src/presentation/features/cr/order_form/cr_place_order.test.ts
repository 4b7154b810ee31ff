import { describe, expect, it, vi } from 'vitest'

import { AppException, TransportFailure } from '@/core/network/app_exception'
import { currentAppOverlay } from '@/core/services/ui_helpers'
import { type CareReceiver, CrOrderInfoResponse } from '@/data/cr/order/cr_order_info_records'
import { TencentMapAddressResponse } from '@/data/share/map/map_records'

import { CrPlaceOrderNotifier } from './cr_place_order_notifier'
import { missingToOrder } from './missing_choice'
import { discounted, orderOf } from './order_body'
import { sectionsOf } from './order_sections'
import { addressAt, addressOf } from './service_address'

const anna = { cr_id: 1, cr_name: '安娜', default: false, cr_city_name: '南京市', cr_address_latitude: '32.1' }
const bert = { cr_id: 2, cr_name: '伯特', default: true, cr_city_name: '上海市' }
const periods = [
  { period_id: 21, period_name: '白天', period_price: 100, period_hours: 8 },
  { period_id: 22, period_name: '全天', period_price: 300, period_hours: 24, require_options: [{ period_id: 5, period_name: '床位' }] },
]
const wheelchair = { ancillary_id: 7, ancillary_name: '轮椅', price: 30, introduction: '', need_request: false }
const infoOf = (service_id: number, rest: object = {}) => CrOrderInfoResponse.read({
  service_id, service_name: '', unit: '', membership: '高级会员', price: 200, membership_price: 180,
  payment_options: [], care_receivers: [anna, bert], daily_service_periods: periods, discount_balance: 50,
  ancillary_options: [
    wheelchair,
    { ancillary_id: 8, ancillary_name: '车费', price: 99, introduction: '', need_request: true },
  ],
  ...rest,
})

const fileUpload = vi.fn<(picture: File, type: number) => Promise<{ id: number; medicalHistoryId: number }>>()
function formFor(service: number, rest?: object, orderSubmit: () => Promise<number | null> = async () => 7) {
  const form = new CrPlaceOrderNotifier({ orderSubmit }, { fileUpload })
  form.onServiceInfo(infoOf(service, rest))
  return form
}
const confirmAll = (form: CrPlaceOrderNotifier) => {
  for (const section of sectionsOf(form.state.serviceInfo)) form.onUpdateStepCompleteIndex(section)
}

describe('the order follows the choices', () => {
  it('is for now, without the date of an abandoned appointment', () => {
    const form = formFor(1)
    form.choose({ serviceStartTypeId: 2, serviceStartDate: '2030-05-01', dailyStartTime: '22:30' })
    expect(orderOf(form.state)).toMatchObject({ serviceStartDateTime: '2030-05-01 22:30', dailyEndTime: '06:30', dailyHours: 8 })
    form.choose({ serviceStartTypeId: 1 })
    expect(orderOf(form.state)).toMatchObject({ serviceStartDate: null, serviceStartDateTime: null, dailyStartTime: null, dailyEndTime: null })
  })

  it('has days of 24 hours, and no end from before the new start', () => {
    const form = formFor(2)
    form.onUpdateDailyPeriod(22, 5)
    form.onUpdateDailyPeriod(22, 5)
    form.onUpdateDailyPeriod(22)
    form.choose({ dailyStartTime: '08:00' })
    form.onUpdateServiceStartDate('2030-05-10')
    form.onUpdateServiceEndDate('2030-05-15')
    expect(orderOf(form.state)).toMatchObject({
      dailyHours: 24, dailyEndTime: '08:00', serviceDays: 6, dailyServicePeriodIds: { periodId: 22, childrenOptionIds: [5] },
      priceRelatedInfo: { servicePrice: 0, membershipPrice: false, totalPrice: 1800 },
    })
    form.onUpdateServiceStartDate('2030-05-20')
    expect(orderOf(form.state)).toMatchObject({ serviceEndDate: null, serviceDays: null })
    form.onUpdateServiceEndDate('2030-05-19')
    expect(currentAppOverlay().toast.text).toBe('结束日期不能早于开始日期')
    expect(form.state.submitRequest.serviceEndDate).toBeNull()
  })

  it.each([
    ['a visit at the price for members', 1, {}, { servicePrice: 180, totalPrice: 210, membershipPrice: true }],
    ['a visit for the highest members', 1, { membership: '钻石会员' }, { servicePrice: 180, membershipPrice: true }],
    ['a visit at the full price', 3, { membership: '初级会员' }, { servicePrice: 200, totalPrice: 230, membershipPrice: false }],
    ['a free check-up', 6, { home_visit_remaining: 1 }, { servicePrice: 0, totalPrice: 30 }],
    ['a check-up after the free ones', 6, { home_visit_remaining: 0 }, { servicePrice: 180, totalPrice: 210 }],
  ])('costs what %s costs, and what is priced with it', (_, service, rest, price) => {
    const form = formFor(service, rest)
    form.toggle('ancillaryOptionIds', 8)
    form.toggle('ancillaryOptionIds', 7)
    expect(orderOf(form.state)).toMatchObject({
      ancillaryOptionIds: [8, 7], priceRelatedInfo: { ancillaryOptions: [{ id: 7, price: 30 }], ...price },
    })
  })

  it.each([
    ['all of it', 352, 408, { discountUsed: 352, totalPrice: 28 }],
    ['what it costs, with the night that the form doesn\'t know', 500, 408, { discountUsed: 408, totalPrice: 0 }],
    ['what it costs, when that is less than the form thinks', 352, 300, { discountUsed: 300, totalPrice: 80 }],
  ])('takes of the promotion balance %s, and nothing beside a free visit', (_, discount_balance, price, expected) => {
    const form = formFor(1, { discount_balance, membership_price: 380, checkup_accompany_remaining: 1 })
    const priced = () => discounted(orderOf(form.state), price).priceRelatedInfo
    expect(priced()).toMatchObject({ discountUsed: 0, totalPrice: 380 })
    form.onDiscountUsed()
    expect(priced()).toMatchObject(expected)
    form.onUpdateCheckupAccompany(true)
    form.toggle('ancillaryOptionIds', 7)
    form.onDiscountUsed()
    expect(currentAppOverlay().toast.text).toContain('不能同时使用')
    expect(priced()).toMatchObject({ discountUsed: 0, totalPrice: 30 })
  })
})

it('what was chosen stays when somebody was added, with the address for this order', () => {
  const form = formFor(1)
  expect(form.state.selectingCr?.crId, 'the default person').toBe(2)
  form.onUpdateSelectingCr({ ...form.state.selectingCr!, crCityName: '杭州市' })
  form.onUpdateDailyPeriod(22)
  form.onUpdateDailyPeriod(22, 5)
  form.toggle('ancillaryOptionIds', 7)
  form.toggle('ancillaryOptionIds', 8)
  form.onServiceInfo(infoOf(1, {
    price: 500, membership_price: 400, ancillary_options: [wheelchair], care_receivers: [anna, { ...bert, cr_phone_number: '13800000009' }],
  }))
  expect(form.state.selectingCr).toMatchObject({ crPhoneNumber: '13800000009', crCityName: '杭州市' })
  expect(orderOf(form.state)).toMatchObject({
    ancillaryOptionIds: [7], dailyServicePeriodIds: { periodId: 22, childrenOptionIds: [5] }, priceRelatedInfo: { totalPrice: 430 },
  })
})

it('sections open one after the other, and the price is asked for once the last one is confirmed', () => {
  const form = formFor(2, { daily_service_type: [] })
  expect(sectionsOf(form.state.serviceInfo)[0], 'nobody is asked for a place where there is no choice').toBe('careReceiver')
  confirmAll(form)
  const { pricedOrder, stepCompleteIndex } = form.state
  expect(stepCompleteIndex).toBe(8)
  expect(pricedOrder).toMatchObject({ crId: 2, crCityName: '上海市' })

  form.onUpdateModifyIndex('dailyCare')
  form.toggle('dailyCareOptionIds', 3)
  expect(form.state.pricedOrder, 'not before the change is confirmed').toBe(pricedOrder)
  form.onUpdateStepCompleteIndex('dailyCare')
  expect(form.state).toMatchObject({ stepProgressIndex: 9, stepCompleteIndex: 8, currentModifyIndex: 0 })
  expect(form.state.pricedOrder).not.toBe(pricedOrder)
})

it('what was confirmed for one person is shown again for another, with everything in it', () => {
  const form = formFor(1)
  form.choose({ subjectName: '骨科' })
  confirmAll(form)
  const change = (person: Partial<CareReceiver>) => {
    form.onUpdateSelectingCr({ ...form.state.selectingCr!, ...person })
    form.onUpdateStepCompleteIndex('careReceiver')
    return form.state.toConfirmAgain
  }
  expect(change({ crCityName: '苏州市' }), 'the same person elsewhere').toEqual([])
  expect(change({ crId: 1, crCityName: '苏州' })).toEqual(['subject'])
  expect(change({ crId: 3, crCityName: '南京市' })).toEqual(['hospital', 'subject'])
  form.onUpdateStepCompleteIndex('hospital')
  expect(form.state).toMatchObject({ toConfirmAgain: ['subject'], stepProgressIndex: 5, submitRequest: { subjectName: '骨科' } })
  form.onUpdateStepCompleteIndex('subject')
  expect(form.state).toMatchObject({ toConfirmAgain: [], stepProgressIndex: 10 })

  form.onUpdateSelectingCr({ ...form.state.selectingCr!, crId: 1 })
  form.onUpdateStepCompleteIndex('hospital')
  expect(form.state.toConfirmAgain, 'as long as the other person is not confirmed').toEqual([])
})

it('a check option goes with its children and texts', () => {
  const form = formFor(2)
  const walking = { checkId: 1, checkName: '', checkNote: null, checkMore: true, checkChildren: [{ childId: 11, childName: '', childNote: null, childMore: false }] }
  form.onUpdateCheckOptions(walking, 11)
  form.onUpdateCheckOptions(walking, 11)
  for (const text of ['扶手', '扶手', ' ']) form.onAddCheckMore(1, text)
  expect(form.state.submitRequest.checkOptions).toEqual([
    { checkId: 1, checkMoreInfo: ['扶手'] }, { checkId: 11, checkMoreInfo: null },
  ])
  form.onUpdateCheckOptions(walking)
  expect(form.state.submitRequest.checkOptions).toEqual([])
})

it('a disease is listed once, and what was typed for it stays until then', () => {
  const form = formFor(5)
  for (const name of ['高血压', '糖尿病', '高血压', ' ']) {
    form.onUpdateKnownDisease(name)
    form.onAddKnownDisease()
  }
  expect(form.state).toMatchObject({ knownDisease: ' ', submitRequest: { knownDiseases: ['高血压', '糖尿病'] } })
  form.onDeleteKnownDisease('高血压')
  expect(orderOf(form.state).knownDiseases).toEqual(['糖尿病'])
})

it('what was typed about the person counts, also for who goes on without adding it', () => {
  const form = formFor(5)
  form.onUpdateCheckOptions({ checkId: 2, checkName: '过敏', checkNote: null, checkMore: true, checkChildren: null })
  form.onUpdateCheckMore(2, '青霉素')
  form.onUpdateKnownDisease('高血压')
  const typed = { knownDiseases: ['高血压'], checkOptions: [{ checkId: 2, checkMoreInfo: ['青霉素'] }] }
  expect(orderOf(form.state)).toMatchObject(typed)
  form.onUpdateStepCompleteIndex('careReceiver')
  expect(form.state.knownDisease, 'may be half typed').toBe('高血压')
  form.onUpdateStepCompleteIndex('careReceiverMore')
  expect(form.state.submitRequest, 'where it stays visible').toMatchObject(typed)
})

it('photos that travel at the same time all arrive in the order, and one that fails keeps no other back', async () => {
  const form = formFor(5)
  const photos = ['1.jpg', '2.jpg', '3.jpg', '4.jpg'].map((name) => new File([name], name))
  fileUpload.mockImplementation(async ({ name }) => {
    if (name === '2.jpg') throw new AppException('图片太大')
    return { id: 1, medicalHistoryId: Number.parseInt(name, 10) }
  })
  await Promise.all([form.onUploadFile(photos.slice(0, 3)), form.onUploadFile(photos.slice(3))])
  expect(currentAppOverlay().toast.text).toBe('图片太大')
  expect(fileUpload).toHaveBeenCalledWith(photos[0], 2)
  expect(orderOf(form.state).reportIds).toEqual([1, 4, 3])
  expect(form.state.currentUploadFiles).toEqual([photos[0], photos[3], photos[2]])
  form.onDeleteFile(1)
  expect(orderOf(form.state).reportIds, 'without one that was taken out').toEqual([1, 3])
  expect(form.state.currentUploadFiles).toEqual([photos[0], photos[2]])
})

describe('before ordering', () => {
  const cities = [{ cityId: 320100, cityName: '南京市' }, { cityId: null, cityName: '上海' }]
  const done = (service = 3) => {
    const form = formFor(service, {
      care_receivers: [{ ...anna, cr_phone_number: '13800000001' }],
      payment_options: [{ payment_id: 1, payment_type: 1, payment_name: '钱包' }],
    })
    form.choose({ paymentId: 1 })
    confirmAll(form)
    return form
  }
  const missing = ({ state }: CrPlaceOrderNotifier, priced = state.pricedOrder) => missingToOrder(state, cities, priced)

  it.each<[string, (form: CrPlaceOrderNotifier) => void, string | undefined, string | null]>([
    ['nothing is missing', () => {}, undefined, null],
    ['an appointment without a date', (form) => form.choose({ serviceStartTypeId: 2 }), 'serviceDate', '请选择开始时间'],
    ['an appointment that is past', (form) => form.choose({ serviceStartTypeId: 2, serviceStartDate: '2020-01-01', dailyStartTime: '08:00' }),
      'serviceDate', '今天的开始服务时间至少需要在1小时后，请重新选择'],
    ['somebody without a phone number', (form) => form.onUpdateSelectingCr({ ...form.state.selectingCr!, crPhoneNumber: '' }),
      'careReceiver', '请先绑定手机号再下单'],
    ['no place at all', (form) => form.onUpdateSelectingCr({ ...form.state.selectingCr!, ...addressOf(null) }),
      'careReceiver', '请填写服务地址'],
    ['a place elsewhere', (form) => form.onUpdateSelectingCr({ ...form.state.selectingCr!, crCityName: '苏州市' }),
      'careReceiver', '服务地址不在服务城市，请更改后继续'],
    ['another place that was not confirmed', (form) => form.onUpdateSelectingCr({ ...form.state.selectingCr!, crProvinceName: '上海市', crCityName: '' }),
      'careReceiver', '请先确认服务对象'],
    ['a change that was not confirmed', (form) => {
      form.onUpdateModifyIndex('ancillary')
      form.toggle('ancillaryOptionIds', 7)
    }, 'ancillary', '修改后的内容尚未确认，请先完成修改'],
  ])('%s', (_, change, section, sentence) => {
    const form = done()
    change(form)
    expect(missing(form)).toEqual(sentence && { section, sentence })
  })

  it('the price has to be that of this order', () => {
    const form = done()
    const before = form.state.pricedOrder
    form.onDiscountUsed()
    expect(missing(form, before)).toEqual({ sentence: '费用尚未更新，请稍后重试' })
  })
})

describe('a form makes one order', () => {
  it.each<[string, () => Promise<number | null>, object]>([
    ['that the server has made', async () => 7, { orderId: 7, mayBeOrdered: false }],
    ['that may exist, when the answer gets lost', async () => { throw new TransportFailure('timeout') }, { orderId: null, mayBeOrdered: true }],
    ['that exists, though nobody can tell its id', async () => null, { orderId: null, mayBeOrdered: true }],
  ])('%s', async (_, answer, expected) => {
    const send = vi.fn(answer)
    const form = formFor(3, {}, send)
    const order = orderOf(form.state)
    await form.orderSubmit(order)
    expect(send).toHaveBeenCalledExactlyOnceWith(order)
    expect(form.state).toMatchObject(expected)
  })

  it.each([new AppException('服务地址不在服务城市'), new TransportFailure('unknown')])('none after %s', async (error) => {
    const form = formFor(3, {}, async () => { throw error })
    await expect(form.orderSubmit(orderOf(form.state))).rejects.toThrow(error.message)
    expect(form.state).toMatchObject({ orderId: null, mayBeOrdered: false })
  })

  it('and its price stays, however it is paid', async () => {
    const form = formFor(3)
    confirmAll(form)
    const { pricedOrder } = form.state
    await form.orderSubmit(pricedOrder!)
    form.choose({ paymentId: 2 })
    form.onUpdateStepCompleteIndex('payment')
    await form.orderSubmit(pricedOrder!)
    expect(form.state).toMatchObject({ orderId: 7, pricedOrder })
  })
})

it('coordinates belong to the address that they were found for', () => {
  const form = formFor(3)
  const found = { status: 0, message: '', request_id: '', result: {
    location: { lat: 31.2, lng: 121.5 }, ad_info: {}, address_component: { province: '上海市', city: '上海市', district: '黄浦区', street: '人民路', street_number: '88号' },
  } }
  form.editAddress(addressAt(TencentMapAddressResponse.read(found)))
  expect(form.state.editingAddress).toMatchObject({ crCityName: '', crDetailAddress: '人民路88号', crAddressLatitude: 31.2 })
  form.editAddress({ crDetailAddress: '人民路90号' })
  expect(form.state.editingAddress).toMatchObject({ crProvinceName: '上海市', crAddressLatitude: null, crAddressLongitude: null })
})
