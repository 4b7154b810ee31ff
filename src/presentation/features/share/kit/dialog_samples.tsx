import { usePage } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { ask } from '@/core/widgets/dialogs/ask'
import { QVVerticalAlertDialog } from '@/core/widgets/dialogs/qv_vertical_alert_dialog'
import { EmergencyCallDialog } from '@/presentation/common/order/emergency_call_dialog'
import { WalletInsufficientDialog } from '@/presentation/common/payment/wallet_insufficient_dialog'
import { AgreementDialog } from '@/presentation/common/terms/agreement_dialog'
import { AgreementText } from '@/presentation/common/terms/agreement_text'
import ErrorIcon from '~icons/material-symbols/error-outline'

import { Row, Sample } from './sample'

const nothing = () => {}

export function DialogSamples() {
  const page = usePage()
  const tell = async (question: Parameters<typeof ask>[1]) => UIHelpers.showToast(String(await ask(page, question)))
  return (
    <Sample
      name="Dialogs"
      use="`ask` for a question or notice in words. The others are bodies for page.showDialog: their buttons only call what they are given."
    >
      <Row>
        <TextButton onPressed={() => void tell({ title: '确定退出登录？', yes: '确定', no: '取消' })}>ask</TextButton>
        <TextButton
          onPressed={() => void tell({
            title: '取消订单', text: '此操作将取消当前订单，且无法恢复，请谨慎操作', yes: '确定取消', no: '返回', upright: true,
          })}
        >
          ask, upright
        </TextButton>
        <TextButton onPressed={() => void tell({ title: '订单已结束', text: '您的服务订单已结束', yes: '我知道了' })}>
          ask, notice
        </TextButton>
        <TextButton
          onPressed={() => void page.showDialog((dialog) => (
            <QVVerticalAlertDialog
              icon={<ErrorIcon />}
              title="结束订单"
              content={<AgreementText text="结束前请阅读退款规则" links={[{ text: '退款规则', onTap: nothing }]} />}
              primaryText="确定结束"
              onPrimary={dialog.close}
              secondaryText="返回"
              onSecondary={dialog.close}
              linkText="异常反馈"
              onLink={dialog.close}
            />
          ))}
        >
          QVVerticalAlertDialog
        </TextButton>
        <TextButton
          onPressed={() => void page.showDialog((dialog) => (
            <AgreementDialog onAgree={dialog.close} onDisagree={dialog.close} />
          ), { outside: false })}
        >
          AgreementDialog
        </TextButton>
        <TextButton
          onPressed={() => void page.showDialog((dialog) => (
            <EmergencyCallDialog dialog={dialog} countdownSeconds={10} onCall={nothing} />
          ), { outside: false })}
        >
          EmergencyCallDialog
        </TextButton>
        <TextButton
          onPressed={() => void page.showDialog((dialog) => (
            <WalletInsufficientDialog
              balance={12.5}
              fee={30}
              onRecharge={dialog.close}
              onOtherPayment={dialog.close}
              onBack={dialog.close}
            />
          ))}
        >
          WalletInsufficientDialog
        </TextButton>
      </Row>
    </Sample>
  )
}
