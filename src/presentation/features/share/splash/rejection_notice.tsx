import { TextButton } from '@/core/widgets/buttons/text_button'
import { DialogSurface } from '@/core/widgets/dialogs/dialog_surface'

import styles from './rejection_notice.module.css'

export const RejectionNotice = ({ onConfirm }: { onConfirm: () => void }) => (
  <DialogSurface className={styles.notice}>
    <h2>提示</h2>
    <p>需要接受用户协议才能使用应用</p>
    <TextButton onPressed={onConfirm}>重新确认</TextButton>
  </DialogSurface>
)
