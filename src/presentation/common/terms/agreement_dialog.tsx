import { usePage } from '@/core/navigation/page'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { DialogSurface } from '@/core/widgets/dialogs/dialog_surface'
import { routes } from '@/presentation/routes'

import styles from './agreement_dialog.module.css'
import { AgreementText } from './agreement_text'

const TEXT =
  '我们依据相关法律制定了服务协议和个人信息处理规则，并承诺依法保护您的隐私与数据安全。请您在点击同意之前仔细阅读并理解相关条款全部内容。'
  + '同意并继续使用本平台，即视为您已充分理解并同意相关条款。'

/** Asks for consent before anything else happens in the app. */
export function AgreementDialog({ onAgree, onDisagree }: { onAgree: () => void; onDisagree: () => void }) {
  const page = usePage()
  const openAgreements = () => void page.push(routes.guest_agreements.at())
  return (
    <DialogSurface>
      <h2 className={styles.welcome}>亲爱的用户，欢迎您使用晴禾康居平台</h2>
      <AgreementText text={TEXT} links={[{ text: '服务协议和个人信息处理规则', onTap: openAgreements }]} />
      <div className={styles.answers}>
        <BaseOutlinedButton onPressed={onDisagree}>不同意</BaseOutlinedButton>
        <BaseButton onPressed={onAgree}>同意</BaseButton>
      </div>
    </DialogSurface>
  )
}
