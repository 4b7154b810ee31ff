import { usePage } from '@/core/navigation/page'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { QVAlertDialog } from '@/core/widgets/dialogs/qv_alert_dialog'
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
  return (
    <Sample
      name="Dialogs"
      use="Bodies for page.showDialog. Their buttons only call what they are given: close the dialog there, then act."
    >
      <Row>
        <TextButton
          onPressed={() => void page.showDialog((dialog) => (
            <QVAlertDialog
              title="注销账户？"
              content="注销后一个月内无法再次注册，且您的身份信息和发票资料将彻底删除，无法找回，请慎重决定"
              cancelText="取消"
              confirmText="注销账户"
              onCancel={dialog.close}
              onConfirm={dialog.close}
            />
          ))}
        >
          QVAlertDialog
        </TextButton>
        <TextButton
          onPressed={() => void page.showDialog((dialog) => (
            <QVAlertDialog title="确定退出登录？" cancelText="取消" confirmText="确定" onCancel={dialog.close} onConfirm={dialog.close} />
          ))}
        >
          QVAlertDialog, title only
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
            <QVVerticalAlertDialog title="订单已结束" primaryText="我知道了" onPrimary={dialog.close} />
          ))}
        >
          QVVerticalAlertDialog, notice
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
