import type { Wire } from '@/core/wire/record'
import type {
  CgExpenseRequestStatusResponse, CgOrderExceptionRequest, CgOrderHospitalUpdateRequest,
  CgOrderServiceStatusResponse, CgOrderSetOutRequest, CgOrderTask, CgOrderTaskCompleteRequest, CgOvertimeFeeResponse,
  CgRequestResponse, CgWorkReportRequest,
} from '@/data/cg/order_progress/cg_order_progress_records'
import { OrderCompleteType, OrderStatus } from '@/domain/order_status'
import { TaskCode } from '@/domain/task_code'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import { now } from '../scene/dates'
import type { Order } from '../scene/orders'
import { ask, end, orderOf, start } from '../world/orders'
import { filesOf, keepPicture } from '../world/uploads'
import {
  clockOf, complete, conversionPrice, overtimeOf, requestsOf, setOut, taskOf, visitOf,
} from '../world/visits'

const ORDER = '/api/v1/orders/cg/:orderId'
const PAYMENTS = '/api/v1/payments'

/** The order that a call is about. Some calls have its id in the path, others in the query. */
const idOf = ({ params, query }: Call) => Number(params.orderId ?? query.order_id ?? query.id)

function mine(call: Call): Order {
  const order = orderOf(call.store, idOf(call), call.me.uuid)
  if (order.cg !== call.me.uuid) throw new Refusal('订单不存在')
  return order
}

function running(call: Call): Order {
  const order = mine(call)
  if (order.status !== OrderStatus.inProgress.id) throw new Refusal('订单不在进行中')
  return order
}

const overtimeAnswer = (order: Order): Wire<typeof CgOvertimeFeeResponse> => {
  const { id, request } = requestsOf(order, 'overtime')[0] ?? {}
  const { price, lines } = overtimeOf(order)
  return {
    request_id: id, request_status: request?.expense_request_status, note: price ? '超出预定时间，需要用户支付超时费用' : undefined,
    price: request?.amount ?? price, fee_detail: price ? lines : [],
  }
}

const receiptsOf = async ({ space, body }: Call<FormData>) => Promise.all(filesOf(body, 'receipt_images')
  .map(async (file) => ({ name: file.name, url: await keepPicture(space, file) })))

export const cgOrderProgress: Endpoint[] = [
  {
    method: 'GET', path: `${ORDER}/tasks`, servers: ['cg'],
    answer(call): Wire<typeof CgOrderTask>[] {
      const { tasks, done } = visitOf(mine(call))
      return tasks.map((task_id, index) => ({
        task_id,
        task_name: TaskCode.fromCode(task_id)?.label,
        task_ranking: index + 1,
        task_status: index < done ? '已完成' : index === done ? '进行中' : '未完成',
      }))
    },
  },
  {
    method: 'POST', path: `${ORDER}/tasks/:taskId/complete`, servers: ['cg'],
    answer(call: Call<Wire<typeof CgOrderTaskCompleteRequest>>) {
      const order = running(call)
      return { task_id: call.body.task_id, action: complete(call.store, idOf(call), order, call.body.task_id) }
    },
  },
  {
    method: 'POST', path: `${ORDER}/set-out`, servers: ['cg'],
    answer(call: Call<Wire<typeof CgOrderSetOutRequest>>) {
      const { type_id, task_id, latitude, longitude } = call.body
      setOut(running(call), { type_id, task_id, latitude: latitude ?? undefined, longitude: longitude ?? undefined })
    },
  },
  { method: 'POST', path: `${ORDER}/start`, servers: ['cg'], answer: (call) => void (mine(call), start(call.store, idOf(call))) },
  {
    method: 'PATCH', path: `${ORDER}/finish`, servers: ['cg'],
    answer: (call) => void (mine(call), end(call.store, idOf(call), OrderCompleteType.exception)),
  },
  {
    method: 'POST', path: `${ORDER}/emergency_call`, servers: ['cg'],
    answer(call) {
      visitOf(running(call)).called_120_at = now()
    },
  },
  {
    method: 'POST', path: `${ORDER}/update-hospital-info`, servers: ['cg'],
    answer(call: Call<Wire<typeof CgOrderHospitalUpdateRequest>>) {
      const { form } = running(call)
      const { hospital_id, subject_name } = call.body
      if (!call.store.hospitals[hospital_id]) throw new Refusal('医院不存在')
      Object.assign(form, { hospital_id, ...(subject_name && { subject_name }) })
    },
  },
  {
    method: 'POST', path: `${ORDER}/signature`, servers: ['cg'],
    async answer(call: Call<FormData>) {
      const visit = visitOf(running(call))
      const [image] = filesOf(call.body, 'signature_image')
      if (!image) throw new Refusal('请先签名')
      visit.signature = await keepPicture(call.space, image)
    },
  },
  {
    method: 'POST', path: `${ORDER}/work-report`, servers: ['cg'],
    answer(call: Call<Wire<typeof CgWorkReportRequest>>) {
      const { work_summary, task_execution_summary, problems_and_solutions } = call.body
      visitOf(running(call)).report = { work_summary, task_execution_summary, problems_and_solutions }
    },
  },
  {
    method: 'POST', path: '/api/v1/orders/cg/exception', servers: ['cg'],
    answer({ store, me, body }: Call<Wire<typeof CgOrderExceptionRequest>>) {
      visitOf(orderOf(store, body.id, me.uuid)).exceptions.push({ by: 'cg', type: body.type, text: body.exception })
    },
  },
  {
    method: 'GET', path: '/api/v1/orders/cg/order/service_status', servers: ['cg'],
    answer(call): Wire<typeof CgOrderServiceStatusResponse> {
      const order = mine(call)
      const { code, name, late, worked, hours, clock } = clockOf(order)
      return {
        status_code: code, status_name: name, service_duration_hour: hours, service_start_time: clock?.from,
        service_schedule_end_time: clock?.until, service_end_time: clock?.ended,
        service_actual_duration_minute: worked && Math.floor(worked), overtime_duration_minute: Math.floor(late),
        overtime_fee: overtimeOf(order).price,
      }
    },
  },
  {
    method: 'POST', path: `${PAYMENTS}/orders/:orderId/expense-request`, servers: ['cg'],
    async answer(call: Call<FormData>): Promise<Wire<typeof CgRequestResponse>> {
      running(call)
      const amount = Number(call.body.get('amount'))
      if (!(amount > 0)) throw new Refusal('请输入正确的金额')
      const expense = String(call.body.get('name'))
      return { id: ask(call.store, idOf(call), { kind: 'fee', expense, amount, receipt_list: await receiptsOf(call) }) }
    },
  },
  {
    method: 'POST', path: `${PAYMENTS}/orders/:orderId/expense-images`, servers: ['cg'],
    async answer(call: Call<FormData>) {
      const request = mine(call).requests?.[String(call.body.get('expense_request_id'))]
      if (request?.expense_request_status !== 2) throw new Refusal('该费用尚未授权')
      request.receipt_list = [...request.receipt_list ?? [], ...await receiptsOf(call)]
    },
  },
  {
    method: 'GET', path: `${PAYMENTS}/cg/expense-request/:requestId`, servers: ['cg'],
    answer({ store, params: { requestId = '' } }): Wire<typeof CgExpenseRequestStatusResponse> {
      const request = Object.values(store.orders).find(({ requests }) => requests?.[requestId])?.requests?.[requestId]
      if (!request) throw new Refusal('申请不存在')
      const { amount, expense_request_status, expense_rejection_reason } = request
      return { amount, expense_request_status, expense_rejection_reason }
    },
  },
  {
    method: 'POST', path: `${PAYMENTS}/orders/:orderId/convert-request`, servers: ['cg'],
    answer(call): Wire<typeof CgRequestResponse> {
      const order = running(call)
      if (taskOf(order) !== TaskCode.userVerificationInProgress.id) throw new Refusal('当前任务无法转换为陪诊就医')
      const { hospital_id = '', subject_name, condition_description } = call.query
      const hospital = call.store.hospitals[hospital_id]
      if (!hospital) throw new Refusal('医院不存在')
      return { id: ask(call.store, idOf(call), {
        kind: 'conversion',
        expense: '陪诊就医',
        amount: conversionPrice(call.store, order),
        hospital_id: Number(hospital_id),
        hospital_name: hospital.name,
        subject_name,
        condition_description,
        remaining_free_checkup_companion: call.store.memberships[order.cr]?.checkup_accompany_remaining,
      }) }
    },
  },
  {
    method: 'GET', path: `${PAYMENTS}/cg/order/overtime_fee_status`, servers: ['cg'],
    answer: (call) => overtimeAnswer(mine(call)),
  },
  {
    method: 'POST', path: `${PAYMENTS}/orders/:orderId/overtime-request`, servers: ['cg'],
    answer(call) {
      const order = running(call)
      const { price } = overtimeOf(order)
      if (!price) throw new Refusal('服务没有超时')
      if (!requestsOf(order, 'overtime').length) ask(call.store, idOf(call), { kind: 'overtime', expense: '超时费用', amount: price })
      return overtimeAnswer(order)
    },
  },
]

