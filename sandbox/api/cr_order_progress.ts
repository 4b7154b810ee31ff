import type { Wire } from '@/core/wire/record'
import type {
  CrOrderExceptionRequest, CrOrderProgressResponse, CrOrderResearchRequest, CrOrderServiceStatusResponse,
  CrRequestAuthorizeRequest, CrRequestAuthorizeResponse, CrRequestRejectRequest,
} from '@/data/cr/order_progress/cr_order_progress_records'
import { CgLevel } from '@/domain/cg_level'
import { BathType } from '@/domain/order_options'
import { ServiceType } from '@/domain/service_type'
import { TaskCode } from '@/domain/task_code'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import type { Order } from '../scene/orders'
import { refusals } from '../scene/visits'
import type { Store } from '../space'
import { bathTypeOf, bookingOf, materialsOf, placeOf, scheduleOf } from '../world/booking'
import { caregiverAt } from '../world/caregivers'
import { answer, orderOf, waitingRequest } from '../world/orders'
import { charge } from '../world/payments'
import { clockOf, endEarly, overtimeOf, requestsOf, taskOf, tripOf, visitOf } from '../world/visits'

const ORDER = '/api/v1/orders/cr/order'

function mine({ store, me }: Call, id: number | string | undefined): Order {
  const order = orderOf(store, id, me.uuid)
  if (order.cr !== me.uuid) throw new Refusal('订单不存在')
  return order
}

/** A check-up can only become an accompaniment while it is still going on. */
const mayConvert = (order: Order) => taskOf(order) === TaskCode.userVerificationInProgress.id

/** The caregiver's requests that wait for the care receiver's answer, at most one of each kind. */
function waiting(store: Store, order: Order): Partial<Wire<typeof CrOrderProgressResponse>> {
  const first = (kind: Parameters<typeof requestsOf>[1]) =>
    requestsOf(order, kind).find(({ request }) => request.expense_request_status === 1)
  const [fee, conversion, overtime] = [first('fee'), mayConvert(order) ? first('conversion') : undefined, first('overtime')]
  return {
    requesting_fee: fee && {
      request_id: fee.id,
      fee_name: fee.request.expense,
      fee_amount: fee.request.amount,
      invoices: fee.request.receipt_list?.map(({ name, url }) => ({ invoice_name: name, invoice_url: url })),
    },
    requesting_fee_convert: conversion && {
      request_id: conversion.id,
      price: conversion.request.amount,
      hospital_name: conversion.request.hospital_name,
      subject_name: conversion.request.subject_name,
      condition_description: conversion.request.condition_description,
      inspection_content: order.form.inspection_content,
      free_checkup_companion_remaining: store.memberships[order.cr]?.checkup_accompany_remaining ?? 0,
    },
    requesting_fee_overtime: overtime && {
      request_id: overtime.id,
      overtime: `${overtimeOf(order).hours}小时`,
      overtime_note: '服务已超出预定时间',
      price: overtime.request.amount,
      fee_detail: overtimeOf(order).lines,
    },
  }
}

export const crOrderProgress: Endpoint[] = [
  {
    method: 'GET', path: `${ORDER}/progress`, servers: ['cr'],
    answer(call): Wire<typeof CrOrderProgressResponse> {
      const { store, query } = call
      const order = mine(call, query.order_id)
      const { form, cg, price } = order
      const person = store.people[order.cr]?.[form.cr_id ?? '']
      const caregiver = cg ? caregiverAt(store, cg) : undefined
      const profile = store.cgProfiles[cg ?? '']
      const place = placeOf(order) ?? { latitude: 0, longitude: 0 }
      const hospital = store.hospitals[form.hospital_id ?? '']
      const trip = tripOf(order)
      const { start, end } = scheduleOf(store, order)
      return {
        ...bookingOf(store, order),
        reports: materialsOf(store, order),
        ...waiting(store, order),
        refuse_items: refusals,
        service_type: form.service_id ?? 0,
        service_name: ServiceType.fromId(form.service_id)?.label ?? '',
        cg_name: profile?.name,
        cg_avatar: profile?.avatar,
        cg_score: caregiver?.star,
        cg_level_name: CgLevel.fromLevel(caregiver?.cg_level)?.label,
        cg_phone_number: store.accounts[cg ?? '']?.phone,
        cg_gender: profile?.gender,
        cg_labels: caregiver?.praise,
        cg_about: caregiver?.signature ? [caregiver.signature] : undefined,
        cg_latitude: trip?.latitude,
        cg_longitude: trip?.longitude,
        cr_name: person?.full_name ?? '',
        cr_phone_number: person?.phone ?? '',
        cr_address: order.news.service_address ?? '',
        cr_latitude: place.latitude,
        cr_longitude: place.longitude,
        order_id: Number(query.order_id),
        order_time: order.created_at,
        order_actual_start_time: order.started_at,
        order_schedule_start_time: start,
        order_schedule_end_time: end,
        service_fees: price.details.map(({ name, price }) => ({ fee_name: name, fee_amount: price })),
        total_price: price.total_price,
        hospital_latitude: hospital?.latitude,
        hospital_longitude: hospital?.longitude,
        condition_description: form.condition_description,
        bath_type_name: BathType.fromId(bathTypeOf(order))?.label,
        is_on_the_way: trip !== undefined,
        inspection_content: form.inspection_content,
      }
    },
  },
  {
    method: 'GET', path: `${ORDER}/service_status`, servers: ['cr'],
    answer(call): Wire<typeof CrOrderServiceStatusResponse> {
      const { code, name, hours, clock } = clockOf(mine(call, call.query.order_id))
      return {
        status_code: code, status_name: name, hours, service_start_time: clock?.from, service_end_time: clock?.ended,
        service_schedule_end_time: clock?.until,
      }
    },
  },
  {
    method: 'POST', path: `${ORDER}/complete`, servers: ['cr'],
    answer: (call) => endEarly(call.store, call.query.id ?? '', mine(call, call.query.id), call.query.type === '2'),
  },
  {
    method: 'POST', path: `${ORDER}/exception`, servers: ['cr'],
    answer(call: Call<Wire<typeof CrOrderExceptionRequest>>) {
      const { id, type, exception } = call.body
      visitOf(mine(call, id)).exceptions.push({ by: 'cr', type, text: exception })
    },
  },
  {
    method: 'POST', path: `${ORDER}/feedback`, servers: ['cr'],
    answer(call: Call<Wire<typeof CrOrderResearchRequest>>) {
      const { order_id, service_score, cg_score, comment } = call.body
      mine(call, order_id).rating = { service_score, cg_score, comment }
    },
  },
  ...['expense', 'overtime'].map((kind): Endpoint => ({
    method: 'POST', path: `/api/v1/payments/cr/${kind}-request/:requestId/authorize`, servers: ['cr'],
    answer(call: Call<Wire<typeof CrRequestAuthorizeRequest>>): Wire<typeof CrRequestAuthorizeResponse> {
      const { store, me, params, body } = call
      const id = Number(params.requestId)
      const order = mine(call, waitingRequest(store, id))
      const request = order.requests![id]!
      if (request.kind === 'conversion' && !mayConvert(order)) throw new Refusal('检查已完成，无法转换为陪诊就医')
      const isFree = request.kind === 'conversion' && body.checkup_accompany_used === true
      const membership = store.memberships[me.uuid]
      if (isFree && !membership?.checkup_accompany_remaining) throw new Refusal('免费体检陪同次数已用完')
      const paid = charge(store, {
        kind: 'consent',
        id,
        uuid: me.uuid,
        amount: isFree ? 0 : request.amount ?? 0,
        subject: request.expense ?? '',
        payment_id: body.payment_id ?? 0,
      })
      if (isFree && membership) membership.checkup_accompany_remaining--
      return paid
    },
  })),
  {
    method: 'POST', path: '/api/v1/payments/cr/expense-request/:requestId/reject', servers: ['cr'],
    answer(call: Call<Wire<typeof CrRequestRejectRequest>>) {
      const id = Number(call.params.requestId)
      const orderId = waitingRequest(call.store, id)
      mine(call, orderId)
      answer(call.store, orderId, id, refusals.find((refusal) => refusal.id === call.body.reject_id)?.title ?? '其他原因')
    },
  },
]
