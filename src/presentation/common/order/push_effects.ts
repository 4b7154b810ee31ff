import type { PushMessage } from '@/data/share/push/push_records'
import { PushMessageType } from '@/domain/push_message_type'

/**
 * What a message means for its order. `end`: the order has ended. `read`: the care receiver's page reads the order again; on
 * the caregiver's page, only the consent to fees follows it. The others are news, which a dialog on the page of the running
 * order tells. Of `arrival` and of `reminder`, only the latest counts.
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
