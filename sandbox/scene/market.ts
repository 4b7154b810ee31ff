import type { Store } from '../space'
import { book, pay } from '../world/orders'
import { otherCareReceiver } from './accounts'
import { daysAgo, written } from './dates'
import { districts } from './districts'
import type { Order, OrderForm } from './orders'

const needs: Partial<OrderForm> = {
  known_diseases: ['高血压', '2型糖尿病'],
  check_options: [{ check_id: 301, check_more_info: ['上下楼梯需要搀扶'] }, { check_id: 311 }, { check_id: 302, check_more_info: ['青霉素'] }],
  daily_care_option_ids: [201, 203],
  extra_care_info: '午睡后请提醒喝水，晚饭少盐',
}

/** What a care receiver may book: every service at least once, with everything that its form asks for. */
export const forms: Partial<OrderForm>[] = [
  {
    service_id: 1, transportation_home_type_id: 1, registration_type_id: 1, hospital_id: 3201001, subject_name: '骨科',
    condition_description: '膝盖疼了两周，上下楼梯困难，想拍片检查', ancillary_option_ids: [101, 102],
    daily_service_period_ids: { period_id: 11 },
  },
  { service_id: 3, daily_service_period_ids: { period_id: 26 }, ancillary_option_ids: [111] },
  {
    service_id: 2, ...needs, daily_service_type_id: 46, daily_activity_option_ids: [401, 402],
    daily_service_period_ids: { period_id: 22 }, daily_hours: 8, service_days: 3, daily_start_time: '08:30', daily_end_time: '16:30',
  },
  { service_id: 6, inspection_content: '最近头晕，想量血压、测血糖，看看家里哪里容易绊倒' },
  {
    service_id: 5, ...needs, daily_service_type_id: 48, surgery_name: '右侧髋关节置换术', surgery_position: '右髋',
    daily_service_period_ids: { period_id: 53 }, daily_hours: 24, service_days: 5, daily_start_time: '09:00', daily_end_time: '09:00',
  },
  { service_id: 3, daily_service_period_ids: { period_id: 27 } },
]

const streets = ['中山路', '健康路', '太平南路', '莫愁湖东路', '文苑路', '雨花西路', '学海路']
const around = districts.filter(({ names }) => names.city === '南京市')

/** The houses lie scattered over the town, always at the same places. */
function address(index: number): Partial<OrderForm> {
  const district = around[index % around.length]!
  const { names, code, latitude, longitude } = district
  const [north, east] = [((index * 7) % 11) - 5, ((index * 5) % 13) - 6]
  return {
    cr_province_name: names.province, cr_province_id: 320000,
    cr_city_name: names.city, cr_city_id: 320100,
    cr_district_name: names.district, cr_district_id: Number(code),
    cr_detail_address: `${streets[index % streets.length]}${index * 3 + 8}号${(index % 6) + 1}单元${(index % 9) + 1}01室`,
    cr_address_latitude: latitude + north * 0.004,
    cr_address_longitude: longitude + east * 0.004,
  }
}

const day = (ahead: number) => daysAgo(-ahead).slice(0, 10)

/** Puts paid orders on the market: a few for now, and 45 by appointment. */
export function fillMarket(store: Store): void {
  const put = (index: number, minutesAgo: number, form: Partial<OrderForm>, rest: Partial<Order> = {}) => {
    const cr = otherCareReceiver.uuid
    const price_related_info = {}
    const id = book(store, cr, { uuid: cr, cr_id: index % 3 ? 4 : 5, payment_id: 1, payment_type: 3, price_related_info, ...address(index), ...form })
    pay(store, id, { payment_id: 1, amount: store.orders[id]!.price.total_price })
    Object.assign(store.orders[id]!, { created_at: written(new Date(Date.now() - minutesAgo * 60_000)), ...rest })
  }
  for (let index = 0; index < 45; index++) {
    const form = forms[index % forms.length]!
    const date = day(1 + (index % 12))
    const time = `${String(8 + (index % 9)).padStart(2, '0')}:${index % 2 ? '30' : '00'}`
    const when = form.service_days
      ? { service_start_date: date, service_end_date: day((index % 12) + form.service_days) }
      : { service_start_date_time: `${date} ${time}` }
    put(index, 95 + (44 - index) * 97, { ...form, ...when, service_start_type_id: 2 })
  }

  const now = { service_start_type_id: 1 }
  put(6, 75, { ...forms[0], ...now, cr_address_latitude: undefined, cr_address_longitude: undefined })
  put(10, 65, { ...forms[5], ...now })
  put(1, 42, { ...forms[0], ...now }, { urgency: 'superUrgent' })
  put(4, 18, { ...forms[3], ...now }, { urgency: 'urgent' })
  put(3, 4, { ...forms[1], ...now })
}
