import type { Page, Turn } from '@/core/navigation/navigator'
import { ask } from '@/core/widgets/dialogs/ask'
import type { PushMessage } from '@/data/share/push/push_records'
import { OrderCompleteType } from '@/domain/order_status'
import { PushMessageType } from '@/domain/push_message_type'

import { arrivals } from './cr_order_progress_notifier'

/** Tells that the caregiver has arrived, or that the booked time ends or is over. */
export function tellNews(page: Page, message: PushMessage, turn: Turn) {
  const type = PushMessageType.fromType(message.msgType)
  const text = arrivals.get(type) ?? (message.reminderContent || type.label)
  return ask(page, { title: message.reminderTitle || '服务通知', text, yes: '我知道了' }, turn)
}

const ends = new Map([
  [OrderCompleteType.normal, { title: '订单已结束', text: '您的服务订单已结束' }],
  [OrderCompleteType.exception, {
    title: '订单异常结束',
    text: '订单发现异常，已自动结束，请通过服务调研提供您的反馈。我们将与您保持联系，并对此订单进行审核。',
  }],
])

/** Tells that the order has ended. Only the button closes this, and then leads on to the rating of the service. */
export const tellEnd = (page: Page, end: OrderCompleteType, turn: Turn) =>
  ask(page, { ...ends.get(end)!, yes: '我知道了' }, { ...turn, outside: false, back: false })
