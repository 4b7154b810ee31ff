import type { Page, Turn } from '@/core/navigation/navigator'
import { ask } from '@/core/widgets/dialogs/ask'
import type { PushMessage } from '@/data/share/push/push_records'
import { PushMessageType } from '@/domain/push_message_type'
import { effectOf } from '@/presentation/common/order/push_effects'

interface Ways {
  /** Asks for the caregiver's own account of what went wrong. */
  report: () => Promise<unknown>
  /** Leads to the other orders. */
  leave: () => void
}

/** Tells what the care receiver has done. The end of an order closes by its button only, which leads on from there. */
export async function tellNews(page: Page, message: PushMessage, turn: Turn, { report, leave }: Ways): Promise<void> {
  const firm = { ...turn, outside: false, back: false }
  const type = PushMessageType.fromType(message.msgType)
  switch (type) {
    case PushMessageType.crOrderCancellation:
      if (await ask(page, { title: '用户已取消订单', yes: '继续接单' }, firm)) leave()
      return
    case PushMessageType.crOrderComplete: {
      const text = '用户自行结束订单，请停止服务任务，并自行离开服务地点，您的服务酬劳将不受影响'
      if (await ask(page, { title: '订单已提前结束', text, yes: '我知道了' }, firm)) leave()
      return
    }
    case PushMessageType.crOrderAbnormalTermination: {
      const text = '订单发现异常并已结束，请提供您的反馈。同时保留相关证据证明，我们将与您保持联系，并对此订单进行审核。'
      if (await ask(page, { title: '订单异常结束', text, yes: '提供反馈' }, firm)) await report()
      return
    }
    case PushMessageType.crPaymentAuthorizationResult: {
      const text = `用户拒绝您的费用授权: ${message.expenseRejectionReason ?? ''}`
      await ask(page, { title: '费用授权失败', text, yes: '我知道了' }, turn)
      return
    }
    case PushMessageType.crConvertAuthorizationResult:
      await ask(page, message.expenseRequestStatus === 2
        ? { title: '订单已授权', text: '陪诊就医订单已被授权，您即将为用户提供陪诊就医服务', yes: '明白' }
        : { title: '订单创建授权失败', text: `用户拒绝您的订单创建: ${message.expenseRejectionReason ?? ''}`, yes: '我知道了' }, turn)
      return
    case PushMessageType.cgOvertimeAuthorizationResult:
      await ask(page, { title: '超时费用已支付', yes: '我知道了' }, turn)
      return
    default: {
      const isEnd = effectOf(message) === 'end'
      const title = message.reminderTitle || (isEnd ? '订单已结束' : '服务通知')
      const answer = await ask(page, { title, text: message.reminderContent || type.label, yes: '我知道了' }, isEnd ? firm : turn)
      if (isEnd && answer) leave()
    }
  }
}
