import type { Wire } from '@/core/wire/record'
import type {
  CrOrderFeeDetailsResponse, CrOrderSubmitRequest, CrOrderSubmitResponse,
} from '@/data/cr/order/cr_order_form_records'
import type { CareReceiver, CrOrderInfoResponse, Hospital } from '@/data/cr/order/cr_order_info_records'
import type { ShareUploadResponse } from '@/data/share/upload/share_upload_repository'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import type { OrderForm } from '../scene/orders'
import type { Person } from '../scene/people'
import { regionWithChildren } from '../scene/regions'
import type { Store } from '../space'
import { isInHospital } from '../world/booking'
import { book, ordersOf } from '../world/orders'
import { priceOf, servicePrices } from '../world/price'
import { filesOf, keepPicture } from '../world/uploads'

const nameOf = (region: number | undefined) => regionWithChildren(region ?? 0)?.name

const careReceiver = ([id, person]: [string, Person]): Wire<typeof CareReceiver> => ({
  cr_id: Number(id),
  cr_name: person.full_name,
  cr_phone_number: person.phone,
  default: person.is_default ?? false,
  cr_province_name: nameOf(person.province_id),
  cr_province_id: person.province_id,
  cr_city_name: nameOf(person.city_id),
  cr_city_id: person.city_id,
  cr_district_name: nameOf(person.district_id),
  cr_district_id: person.district_id,
  cr_detail_address: person.address_detail,
  cr_address_latitude: person.latitude,
  cr_address_longitude: person.longitude,
})

/** An address that was found by its coordinates has names without ids. A municipality is sent as the province. */
function isServed({ servingCities }: Store, form: OrderForm): boolean {
  const ids = [form.cr_city_id, form.cr_province_id]
  const names = [form.cr_city_name || form.cr_province_name]
  return servingCities.some(({ city_id, city_name }) =>
    (city_id && ids.includes(city_id)) || (city_name && names.includes(city_name)))
}

export const crOrderForm: Endpoint[] = [
  {
    method: 'GET', path: '/api/v1/orders/cr/order', servers: ['cr'],
    answer({ store, me, query }): Wire<typeof CrOrderInfoResponse> {
      const service_id = Number(query.service_id)
      const options = store.orderOptions[service_id]
      if (!options) throw new Refusal('该服务暂时无法预约')
      const { name, unit, price, memberPrice } = servicePrices(store, me.uuid, service_id)
      const membership = store.memberships[me.uuid]
      const recent = ordersOf(store, 'cr', me.uuid).find(({ order }) => order.form.hospital_id)?.order.form.hospital_id
      const hospital = store.hospitals[recent ?? '']
      return {
        service_id,
        service_name: name,
        unit,
        membership: membership?.level ?? '',
        price,
        membership_price: memberPrice,
        checkup_accompany_remaining: membership?.checkup_accompany_remaining,
        home_visit_remaining: membership?.home_visit_remaining,
        ...options,
        payment_options: store.paymentMethods.map(({ id, type, name, need_password }) =>
          ({ payment_id: id ?? 0, payment_type: type ?? 0, payment_name: name ?? '', need_password })),
        care_receivers: Object.entries(store.people[me.uuid] ?? {}).map(careReceiver),
        recent_used_hospitals: hospital && { hospital_id: Number(recent), hospital_name: hospital.name },
        discount_balance: store.wallets[me.uuid]?.discount_balance,
      }
    },
  },
  {
    method: 'POST', path: '/api/v1/orders/cr/order/fee-details', servers: ['cr'],
    answer({ store, me, body }: Call<Wire<typeof CrOrderSubmitRequest>>): Wire<typeof CrOrderFeeDetailsResponse> {
      const { total_price, details } = priceOf(store, me.uuid, body)
      return { total_price, details }
    },
  },
  {
    method: 'POST', path: '/api/v1/orders/cr/order/submit', servers: ['cr'], message: '订单已创建',
    answer({ store, me, body }: Call<Wire<typeof CrOrderSubmitRequest>>): Wire<typeof CrOrderSubmitResponse> {
      if (!store.people[me.uuid]?.[body.cr_id ?? '']) throw new Refusal('请选择服务对象')
      if (!isInHospital(body) && !isServed(store, body)) throw new Refusal('服务地址不在服务城市，请更换地址')
      return { order_id: book(store, me.uuid, body) }
    },
  },
  {
    // Caregivers search here, too, without naming a province or city.
    method: 'GET', path: '/api/v1/orders/cr/hospital/search-suggest', servers: ['cr'],
    answer: ({ store, query: { keyword = '', province_name, city_name } }): Wire<typeof Hospital>[] =>
      Object.entries(store.hospitals)
        .filter(([, { name, province, city }]) => name.includes(keyword.trim())
          && (!province_name || province === province_name) && (!city_name || city === city_name))
        .map(([id, { name }]) => ({ hospital_id: Number(id), hospital_name: name })),
  },
  {
    method: 'POST', path: '/api/v1/orders/cr/order/file-upload', servers: ['cr'], message: '文件上传成功',
    async answer({ space, store, me, body }: Call<FormData>): Promise<Wire<typeof ShareUploadResponse>> {
      const [file] = filesOf(body, 'file')
      if (!file) throw new Refusal('没有收到图片')
      const url = await keepPicture(space, file)
      const id = Object.keys(store.materials).length + 1
      const medical_history_id = 700 + id
      store.materials[medical_history_id] = { cr: me.uuid, url }
      return { id, medical_history_id }
    },
  },
]
