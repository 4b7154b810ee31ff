import { enumeration, type MemberOf } from './enumeration'

interface Message {
  /** The role that gets the message. The beginning of the message's name doesn't tell it. */
  readonly to: 'cr' | 'cg' | null
  /** Who sends the message: the app of the other party, after it has taken the step, or the platform. */
  readonly from: 'app' | 'platform'
  readonly code: string
  readonly label: string
}

/** What a push message is about. `code` is its "msg_type". */
export const PushMessageType = enumeration({
  cgSetOutHome: { to: 'cr', from: 'app', code: 'cg_set_out_home', label: '照护师前往用户家已出发' },
  cgSetOutHospital: { to: 'cr', from: 'app', code: 'cg_set_out_hospital', label: '照护师前往医院已出发' },
  cgSetOutBackHome: { to: 'cr', from: 'app', code: 'cg_set_out_back_home', label: '照护师送用户回家已出发' },
  cgArrivedHome: { to: 'cr', from: 'app', code: 'cg_arrived_home', label: '照护师前往用户家已抵达' },
  cgArrivedHospital: { to: 'cr', from: 'app', code: 'cg_arrived_hospital', label: '照护师前往医院已抵达' },
  cgArrivedBackHome: { to: 'cr', from: 'app', code: 'cg_arrived_back_home', label: '照护师送用户回家已抵达' },
  cgPaymentAuthorizationRequest: { to: 'cr', from: 'app', code: 'cg_payment_authorization_request', label: '费用授权请求' },
  cgOrderAccept: { to: 'cr', from: 'app', code: 'cg_order_accept', label: '订单被接单' },
  cgOrderStart: { to: 'cr', from: 'app', code: 'cg_order_start', label: '订单开始' },
  cgOrderComplete: { to: 'cr', from: 'app', code: 'cg_order_complete', label: '订单完成' },
  cgOrderAbnormalTermination: { to: 'cr', from: 'app', code: 'cg_order_abnormal_termination', label: '订单异常结束' },
  cgConvertAuthorizationRequest: { to: 'cr', from: 'app', code: 'cg_convert_authorization_request', label: '服务转换费用授权申请（上门检查 to 陪诊就医）' },
  crOrderServiceStart: { to: 'cr', from: 'platform', code: 'cr_order_service_start', label: '服务开始' },
  crOrderServiceEnd: { to: 'cr', from: 'platform', code: 'cr_order_service_end', label: '服务结束' },
  crOrderServiceEndReminder: { to: 'cr', from: 'platform', code: 'cr_order_service_end_reminder', label: '服务提醒（即将结束）' },
  crOrderOvertimeReminder: { to: 'cr', from: 'platform', code: 'cr_order_overtime_reminder', label: '服务提醒（超时）' },
  crOvertimeAuthorizationRequest: { to: 'cr', from: 'platform', code: 'cr_overtime_authorization_request', label: '服务超时费用授权申请' },
  crOrderComplete: { to: 'cg', from: 'app', code: 'cr_order_complete', label: '订单正常结束' },
  crOrderAbnormalTermination: { to: 'cg', from: 'app', code: 'cr_order_abnormal_termination', label: '订单异常结束' },
  crOrderCancellation: { to: 'cg', from: 'platform', code: 'cr_order_cancellation', label: '订单已取消' },
  crNewOrderAssigned: { to: 'cg', from: 'platform', code: 'cr_new_order_assigned', label: '系统指派订单' },
  crPaymentAuthorizationResult: { to: 'cg', from: 'app', code: 'cr_payment_authorization_result', label: '费用授权结果' },
  crConvertAuthorizationResult: { to: 'cg', from: 'app', code: 'cr_convert_authorization_result', label: '服务转换费用授权结果' },
  cgOvertimeAuthorizationResult: { to: 'cg', from: 'app', code: 'cg_overtime_authorization_result', label: '超时支付授权结果' },
  sysOrderNotAcceptedReminder: { to: 'cr', from: 'platform', code: 'sys_order_not_accepted_reminder', label: '订单未接单提醒' },
  cgOrderServiceEndReminder: { to: 'cg', from: 'platform', code: 'cg_order_service_end_reminder', label: '服务提醒（即将结束）' },
  cgOrderOvertimeReminder: { to: 'cg', from: 'platform', code: 'cg_order_overtime_reminder', label: '服务提醒（超时）' },
  unknown: { to: null, from: 'platform', code: 'unknown', label: '未知类型' },
} satisfies Record<string, Message>, (find) => ({ fromType: find('code', 'unknown') }))
export type PushMessageType = MemberOf<typeof PushMessageType>
