import { same } from '@/core/utils/same'
import { isWithinOneHourOrAfter } from '@/core/utils/time_utils'
import type { CrOrderSubmitRequest } from '@/data/cr/order/cr_order_form_records'
import type { CareReceiver } from '@/data/cr/order/cr_order_info_records'
import type { CityItem } from '@/data/share/serving_city/serving_city_records'
import { TransportationHomeType } from '@/domain/order_options'
import { isForDays } from '@/domain/service_type'

import type { CrPlaceOrderState, Missing } from './cr_place_order_state'
import { APPOINTMENT, isInHospital, orderOf, paymentOf, periodOf } from './order_body'
import { type Section, sectionsOf } from './order_sections'
import { addressText, cityOf } from './service_address'

/** The cities that are served; `null` until they are loaded. */
type Cities = readonly CityItem[] | null

export const CITIES_UNKNOWN = '服务城市尚未加载，请稍后重试'

export const PRICE_UNKNOWN = '费用尚未更新，请稍后重试'

/** Stands in sections that were confirmed for another person. */
export const CONFIRM_AGAIN = '服务对象已更改，请再次确认'

export function isServed(person: CareReceiver, cities: readonly CityItem[]) {
  const name = cityOf(person)
  return cities.some(({ cityId, cityName }) =>
    (cityId !== null && [person.crCityId, person.crProvinceId].includes(cityId))
    || (Boolean(name) && cityName?.replace(/市$/, '') === name))
}

/** Whether the caregiver comes to the person's home. Then its city has to be served. */
export const isAtHome = (state: CrPlaceOrderState) =>
  !isInHospital(state) && state.submitRequest.transportationHomeTypeId !== TransportationHomeType.hospital.id

function missingTime(state: CrPlaceOrderState) {
  const { serviceId, serviceStartTypeId, serviceStartDate: date, serviceEndDate, dailyStartTime: time } = orderOf(state)
  if (serviceStartTypeId !== APPOINTMENT) return null
  const isWholeDay = (periodOf(state)?.periodHours ?? 0) >= 24
  const days = (!date && '请选择开始日期') || (isForDays(serviceId) && !serviceEndDate && '请选择结束日期')
  const hours = !time && (isWholeDay ? '请选择时间' : '请选择开始时间')
  return (isWholeDay ? days || hours : hours || days)
    || (isWithinOneHourOrAfter(`${date} ${time}:59`) && '今天的开始服务时间至少需要在1小时后，请重新选择')
}

/** Says what is missing in each section; `null` for sections that can stay empty. */
const rules: Record<Section, ((state: CrPlaceOrderState, cities: Cities) => string | false | null) | null> = {
  pickUpDropOff: ({ submitRequest }) => !submitRequest.transportationHomeTypeId && '请选择服务类型',
  dailyServiceType: ({ submitRequest }) => !submitRequest.dailyServiceTypeId && '请选择服务类别',
  careReceiver(state, cities) {
    const person = state.selectingCr
    if (!person?.crPhoneNumber) return '请先绑定手机号再下单'
    if (isInHospital(state)) return !state.hospitalSelected && '未选择服务医院，请选择医院后继续'
    if (!isAtHome(state)) return null
    if (!addressText(person)) return '请填写服务地址'
    return cities ? !isServed(person, cities) && '服务地址不在服务城市，请更改后继续' : CITIES_UNKNOWN
  },
  registration: ({ submitRequest }) => !submitRequest.registrationTypeId && '请选择挂号方式',
  hospital: ({ hospitalSelected }) => !hospitalSelected && '未选择服务医院，请选择医院后继续',
  subject: ({ submitRequest: { subjectName, conditionDescription } }) =>
    !subjectName && !conditionDescription && '请填写科室名称或者描述您的症状',
  surgery: ({ submitRequest: { surgeryName, surgeryPosition } }) =>
    (!surgeryName && '请输入手术名称') || (!surgeryPosition && '请输入手术位置'),
  careReceiverMore: null,
  dailyCare: null,
  dailyActivity: null,
  dailyPeriod: null,
  serviceDate: missingTime,
  serviceDays: missingTime,
  ancillary: null,
  inspection: ({ submitRequest }) => !submitRequest.inspectionContent && '请表明您上门检查的目的和内容',
  reportUpload: null,
  payment: (state) => !paymentOf(state) && '请选择支付方式',
}

/** Why a section can't be confirmed as it stands. */
export const missingIn = (section: Section, state: CrPlaceOrderState, cities: Cities): string | null =>
  rules[section]?.(state, cities) || null

/**
 * Why the person can't order yet, and the section where they can change that. Confirmed sections are checked again, since a
 * choice in another section may ask for more in them. `priced` is the order whose price is on the screen.
 */
export function missingToOrder(
  state: CrPlaceOrderState, cities: Cities, priced: CrOrderSubmitRequest | null,
): Missing | null {
  const sections = sectionsOf(state.serviceInfo)
  for (const section of sections) {
    const sentence = missingIn(section, state, cities)
    if (sentence) return { section, sentence }
  }
  if (!same(state.selectingCr, state.selectedCr)) return { section: 'careReceiver', sentence: '请先确认服务对象' }
  const [again] = state.toConfirmAgain
  if (again) return { section: again, sentence: CONFIRM_AGAIN }
  const order = orderOf(state)
  if (!same(order, state.pricedOrder)) {
    return { section: sections[state.stepProgressIndex - 1], sentence: '修改后的内容尚未确认，请先完成修改' }
  }
  return same(order, priced) ? null : { sentence: PRICE_UNKNOWN }
}
