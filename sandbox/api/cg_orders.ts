import type { Wire } from '@/core/wire/record'
import type { CgMyOrderResponse } from '@/data/cg/order/cg_my_order_records'
import type { CgOrderDetailResponse } from '@/data/cg/order/cg_order_detail_records'
import type { CgOrderSettingRequest, CgOrderSettingsResponse } from '@/data/cg/order/cg_order_setting_records'
import type { CgNearbyOrderResponse, CgOrderTakeResponse } from '@/data/cg/order/nearby_order_records'
import { TransportationHomeType } from '@/domain/order_options'
import { OrderStatus } from '@/domain/order_status'
import { OrderType } from '@/domain/order_type'
import { ServiceType } from '@/domain/service_type'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import type { Order } from '../scene/orders'
import type { Store } from '../space'
import { bathTypeOf, bookingOf, materialsOf, meetingHospitalOf, placeOf, scheduleOf, typeOf } from '../world/booking'
import { caregiverAt, isCertified, takenBy } from '../world/caregivers'
import { fits, pageOf } from '../world/history'
import { orderOf, take } from '../world/orders'
import { conversionOf } from '../world/visits'

const EARTH_RADIUS_M = 6_371_000

interface Place {
  latitude: number
  longitude: number
}

/** In metres, along the ground. */
function distance(one: Place, other: Place): number {
  const radians = (degrees: number) => degrees * Math.PI / 180
  const [from, to] = [radians(one.latitude), radians(other.latitude)]
  const height = Math.sin((to - from) / 2) ** 2
  const width = Math.sin(radians(other.longitude - one.longitude) / 2) ** 2
  return 2 * EARTH_RADIUS_M * Math.asin(Math.sqrt(height + Math.cos(from) * Math.cos(to) * width))
}

const serviceOf = (store: Store, { form }: Order) => store.services.find(({ id }) => id === form.service_id)

const personOf = (store: Store, { cr, form }: Order) => store.people[cr]?.[form.cr_id ?? '']

function offer(store: Store, id: number, order: Order, distance_m: number): Wire<typeof CgNearbyOrderResponse> {
  const { form } = order
  const { start, end } = scheduleOf(store, order)
  const { full_name = '', gender } = personOf(store, order) ?? {}
  const isAppointment = typeOf(order) === OrderType.appointment
  const hospital = meetingHospitalOf(store, form)
  return {
    ...bookingOf(store, order),
    order_id: id,
    order_type: typeOf(order).label,
    created_minutes_ago: Math.floor((Date.now() - Date.parse(`${order.created_at}+08:00`)) / 60_000),
    service_id: form.service_id,
    service_name: serviceOf(store, order)?.name ?? '',
    service_image_url: serviceOf(store, order)?.image_url,
    price: order.price.total_price,
    distance_m,
    cr_simple_name: `${full_name.charAt(0)}${gender === '女' ? '女士' : '先生'}`,
    cr_address: order.news.service_address,
    cr_latitude: hospital?.latitude ?? form.cr_address_latitude,
    cr_longitude: hospital?.longitude ?? form.cr_address_longitude,
    scheduled_start_time: isAppointment ? start : undefined,
    scheduled_end_time: isAppointment ? end : undefined,
    condition_description: form.condition_description,
    bath_type: bathTypeOf(order),
    inspection_items: form.inspection_content,
  }
}

export const cgOrders: Endpoint[] = [
  {
    method: 'GET', path: '/api/v1/orders/cg/nearby', servers: ['cg'],
    answer({ store, query }): Wire<typeof CgNearbyOrderResponse>[] {
      const here = { latitude: Number(query.lat), longitude: Number(query.lon) }
      const wantsAppointments = query.type === '2'
      const near = Object.entries(store.orders).flatMap(([id, order]) => {
        if (order.status !== OrderStatus.pendingAcceptance.id) return []
        if ((typeOf(order) === OrderType.appointment) !== wantsAppointments) return []
        const place = meetingHospitalOf(store, order.form) ?? placeOf(order)
        const metres = place ? Math.round(distance(here, place)) : Infinity
        return metres <= Number(query.radius) ? [{ id: Number(id), order, metres }] : []
      })
      return pageOf(near.toSorted((one, other) => one.metres - other.metres), query)
        .map(({ id, order, metres }) => offer(store, id, order, metres))
    },
  },
  {
    method: 'PUT', path: '/api/v1/orders/cg/:orderId/take', servers: ['cg'],
    answer({ store, me, params }): Wire<typeof CgOrderTakeResponse> {
      const caregiver = caregiverAt(store, me.uuid)
      if (!isCertified(store, me.uuid)) throw new Refusal('请先完成任务并认证为照护师')
      if (!caregiver.accepting) throw new Refusal('请先开始接单')
      take(store, params.orderId ?? '', me.uuid)
      return { message: '接单成功', order_id: Number(params.orderId), take_status: true }
    },
  },
  ...['start', 'stop'].map((change): Endpoint => ({
    method: 'POST', path: `/api/v1/orders/cg/${change}-accepting`, servers: ['cg'],
    answer({ store, me }) {
      const caregiver = caregiverAt(store, me.uuid)
      caregiver.accepting = change === 'start'
      return { message: '操作成功', accepting: caregiver.accepting }
    },
  })),
  {
    method: 'GET', path: '/api/v1/orders/cg/order/:orderId/detail', servers: ['cg'],
    answer({ store, me, params }): Wire<typeof CgOrderDetailResponse> {
      const order = orderOf(store, params.orderId, me.uuid)
      if (order.cg !== me.uuid) throw new Refusal('订单不存在')
      const { form } = order
      const { start, end } = scheduleOf(store, order)
      const person = personOf(store, order)
      const hospital = store.hospitals[form.hospital_id ?? '']
      const wayHome = TransportationHomeType.fromId(form.transportation_home_type_id)
      return {
        ...bookingOf(store, order),
        service_name: serviceOf(store, order)?.name ?? '',
        service_type: form.service_id ?? 0,
        order_id: Number(params.orderId),
        order_type_id: typeOf(order).id,
        order_status: order.status,
        order_status_name: OrderStatus.fromType(order.status)?.displayName ?? '',
        order_time: order.created_at,
        order_schedule_start_time: start,
        order_schedule_end_time: end,
        order_actual_start_time: order.started_at,
        order_actual_end_time: order.ended_at,
        price: order.price.total_price,
        cr_profile_name: person?.full_name ?? '',
        cr_profile_gender: person?.gender ?? '',
        cr_profile_birthday: person?.birthday ?? '',
        cr_profile_phone_number: person?.phone ?? '',
        cr_profile_address: order.news.service_address,
        cr_profile_latitude: meetingHospitalOf(store, form)?.latitude ?? form.cr_address_latitude,
        cr_profile_longitude: meetingHospitalOf(store, form)?.longitude ?? form.cr_address_longitude,
        hospital_id: form.hospital_id,
        hospital_address: hospital?.address,
        hospital_latitude: hospital?.latitude,
        hospital_longitude: hospital?.longitude,
        condition_description: form.condition_description,
        need_pickup: wayHome === TransportationHomeType.useService,
        bath_type: bathTypeOf(order),
        reports: materialsOf(store, order),
        converted_service: {
          transportation_home_type: wayHome?.label,
          transportation_home_type_id: wayHome?.id,
          inspection_content: form.inspection_content,
          converted_service_id: conversionOf(order) && ServiceType.accompanyMedical.id,
        },
      }
    },
  },
  {
    method: 'GET', path: '/api/v1/orders/cg/my', servers: ['cg'],
    answer({ store, me, query }): Wire<typeof CgMyOrderResponse> {
      const wanted = takenBy(store, me.uuid).filter(({ order }) => fits(query)(order.created_at, order.form.service_id))
      return {
        total: wanted.length,
        orders: pageOf(wanted, query).map(({ id, order }) => ({
          service_name: serviceOf(store, order)?.name ?? '',
          order_time: order.created_at,
          order_id: id,
          order_status: order.status,
          service_comment: order.rating?.comment,
          cr_profile_name: personOf(store, order)?.full_name,
          cr_profile_address: order.news.service_address,
        })),
      }
    },
  },
  {
    method: 'GET', path: '/api/v1/orders/cg/settings/taking_order', servers: ['cg'],
    answer: ({ store, me }): Wire<typeof CgOrderSettingsResponse> => ({ settings: caregiverAt(store, me.uuid).orderSettings }),
  },
  {
    method: 'PATCH', path: '/api/v1/orders/cg/settings/taking_order/update', servers: ['cg'], message: '设置成功',
    answer({ store, me, body }: Call<Wire<typeof CgOrderSettingRequest>>) {
      for (const { setting_id, selected_item_ids } of body.settings) {
        const setting = caregiverAt(store, me.uuid).orderSettings.find((setting) => setting.setting_id === setting_id)
        for (const item of setting?.items ?? []) item.select_state = selected_item_ids.includes(item.item_id ?? 0)
      }
    },
  },
]
