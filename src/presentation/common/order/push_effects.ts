import type { PushMessage } from '@/data/share/push/push_records'
import { PushMessageType } from '@/domain/push_message_type'

/**
 * What a message does to the order that it names: it is the `end` of it, news that are told on its running page, or only
 * a reason to `read` it again. Of an `arrival` or a `reminder` only the latest counts.
 */
type Effect = 'end' | 'arrival' | 'reminder' | 'news' | 'read'

const effects: Readonly<Record<PushMessageType['name'], Effect>> = {
  cgOrderAccept: 'read',
  cgOrderStart: 'read',
  cgOrderComplete: 'end',
  cgOrderAbnormalTermination: 'end',
  cgSetOutHome: 'read',
  cgSetOutHospital: 'read',
  cgSetOutBackHome: 'read',
  cgArrivedHome: 'arrival',
  cgArrivedHospital: 'arrival',
  cgArrivedBackHome: 'arrival',
  cgPaymentAuthorizationRequest: 'read',
  cgConvertAuthorizationRequest: 'read',
  crOvertimeAuthorizationRequest: 'read',
  crOrderServiceStart: 'read',
  crOrderServiceEnd: 'read',
  crOrderServiceEndReminder: 'reminder',
  crOrderOvertimeReminder: 'reminder',
  sysOrderNotAcceptedReminder: 'read',
  crOrderComplete: 'end',
  crOrderCancellation: 'end',
  crOrderAbnormalTermination: 'end',
  crPaymentAuthorizationResult: 'read',
  crConvertAuthorizationResult: 'read',
  cgOvertimeAuthorizationResult: 'news',
  cgOrderServiceEndReminder: 'reminder',
  cgOrderOvertimeReminder: 'reminder',
  crNewOrderAssigned: 'read',
  unknown: 'read',
}

export const effectOf = ({ msgType }: Pick<PushMessage, 'msgType'>): Effect => effects[PushMessageType.fromType(msgType).name]
