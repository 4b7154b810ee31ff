import type { Wire } from '@/core/wire/record'
import type { CrMyOrderResponse } from '@/data/cr/order/cr_my_order_records'
import type { CrOrderDetailResponse } from '@/data/cr/order/cr_order_detail_records'
import { CgLevel } from '@/domain/cg_level'
import { TransportationHomeType } from '@/domain/order_options'
import { OrderCompleteType, OrderStatus } from '@/domain/order_status'
import { ServiceType } from '@/domain/service_type'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import { bathTypeOf, bookingOf, scheduleOf } from '../world/booking'
import { caregiverAt } from '../world/caregivers'
import { fits, pageOf, serviceTypes } from '../world/history'
import { recordOfOrder } from '../world/medical_records'
import { cancel, orderOf, ordersOf, settle } from '../world/orders'
import { conversionOf } from '../world/visits'

export const crOrders: Endpoint[] = [
  {
    method: 'GET', path: '/api/v1/orders/cr/order/myorders', servers: ['cr'],
    answer({ store, me, query }): Wire<typeof CrMyOrderResponse> {
      const found = ordersOf(store, 'cr', me.uuid)
        .filter(({ order }) => fits(query)(order.created_at, order.form.service_id))
      return {
        total: found.length,
        orders: pageOf(found, query).map(({ id, order }) => ({
          order_id: id,
          cr_name: order.news.cr_name ?? '',
          service_name: ServiceType.fromId(order.form.service_id)?.label ?? '',
          cr_address: order.news.service_address,
          order_status: order.status,
          order_status_name: OrderStatus.fromType(order.status)?.displayName ?? '',
          created_at: order.created_at,
        })),
      }
    },
  },
  {
    method: 'GET', path: '/api/v1/orders/cr/order/:orderId/detail', servers: ['cr'],
    answer({ store, me, params }): Wire<typeof CrOrderDetailResponse> {
      const order = orderOf(store, params.orderId, me.uuid)
      const { form, cg, price } = order
      const person = store.people[order.cr]?.[form.cr_id ?? '']
      const caregiver = cg ? caregiverAt(store, cg) : undefined
      const { start, end } = scheduleOf(store, order)
      const wayHome = TransportationHomeType.fromId(form.transportation_home_type_id)
      return {
        ...bookingOf(store, order),
        service_name: ServiceType.fromId(form.service_id)?.label ?? '',
        service_type: form.service_id ?? 0,
        order_id: Number(params.orderId),
        order_status: order.status,
        order_refund_status: order.refund,
        order_cancel_type_id: order.cancel_type,
        order_complete_type_id: OrderCompleteType.fromCompleteType(order.complete_type)?.id,
        order_time: order.created_at,
        order_schedule_start_time: start,
        order_schedule_end_time: end,
        order_actual_start_time: order.started_at,
        order_actual_end_time: order.started_at && order.ended_at,
        cr_name: person?.full_name ?? '',
        cr_address: order.news.service_address ?? '',
        cr_phone_number: person?.phone ?? '',
        cg_name: store.cgProfiles[order.cg ?? '']?.name,
        cg_score: caregiver?.star,
        cg_level_name: caregiver && CgLevel.fromLevel(caregiver.cg_level).label,
        service_fees: price.details.map(({ name, price }) => ({ fee_name: name, fee_amount: price })),
        total_price: price.total_price,
        bath_type: bathTypeOf(order),
        converted_service: {
          inspection_content: form.inspection_content,
          transportation_home_type: wayHome?.label,
          transportation_home_type_id: wayHome?.id,
          converted_service_id: conversionOf(order) && ServiceType.accompanyMedical.id,
        },
        visit_record_id: recordOfOrder(store, me.uuid, Number(params.orderId)),
        paid_status: order.payment ? 1 : 0,
        payment_type: form.payment_type,
      }
    },
  },
  {
    method: 'POST', path: '/api/v1/orders/cr/order/cancel', servers: ['cr'],
    answer({ store, me, query }) {
      if (orderOf(store, query.id, me.uuid).cr !== me.uuid) throw new Refusal('订单不存在')
      cancel(store, query.id ?? '')
    },
  },
  {
    method: 'POST', path: '/sandbox/settle', servers: ['web'], bare: true,
    answer: ({ store, body }: Call<{ order_id: number; service_fee?: number }>) => settle(store, body.order_id, body.service_fee),
  },
  {
    method: 'GET', path: '/api/v1/orders/cr/get_service_type', servers: ['cr'], answer: ({ store }) => serviceTypes(store),
  },
  {
    method: 'GET', path: '/api/v1/orders/cg/get_service_type', servers: ['cg'], answer: ({ store }) => serviceTypes(store),
  },
]
