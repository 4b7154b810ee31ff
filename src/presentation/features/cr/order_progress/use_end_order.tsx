import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { useNotifier } from '@/core/state/react'
import { ask } from '@/core/widgets/dialogs/ask'
import { QVVerticalAlertDialog } from '@/core/widgets/dialogs/qv_vertical_alert_dialog'
import { FeedbackSheet } from '@/presentation/common/order/feedback_sheet'
import { routes } from '@/presentation/routes'

import { crOrderProgressProvider } from './cr_order_progress_notifier'

/** Ends a running order, normally or with a report of what went wrong. */
export function useEndOrder(orderId: string): () => void {
  const page = usePage()
  const progress = useNotifier(crOrderProgressProvider)
  const [feedback, setFeedback] = useState('')
  const leave = () => page.replace(routes.cr_order_complete.at({ orderId }))

  const report = () => void page.showSheet((sheet) => (
    <FeedbackSheet
      text={feedback}
      onChanged={setFeedback}
      onClose={() => sheet.close()}
      onSubmit={async (text) => {
        await progress.sendOrderException(text)
        await progress.completeOrder({ isException: true })
        sheet.close()
        const notice = { title: '异常反馈成功', text: '订单已被结束，我们将与您保持联系，并对订单进行审核。', yes: '我知道了' }
        if (await ask(page, notice, { outside: false, back: false })) leave()
      }}
    />
  ), { holdsBack: 'request' })

  return () => void page.showDialog((dialog) => (
    <QVVerticalAlertDialog
      title="结束订单"
      content="此操作将结束当前订单，并不能退款，且无法恢复，请谨慎操作。如果有异常情况无法继续订单，请点击异常反馈"
      primaryText="确定结束"
      onPrimary={async () => {
        await progress.completeOrder()
        leave()
      }}
      secondaryText="返回"
      onSecondary={() => dialog.close()}
      linkText="异常反馈"
      onLink={() => {
        dialog.close()
        report()
      }}
    />
  ))
}
