import { TextButton } from '@/core/widgets/buttons/text_button'

import styles from './rejection_notice.module.css'

export function RejectionNotice({ onConfirm }: { onConfirm: () => void }) {
  return (
    <div className={styles.notice}>
      <h2>提示</h2>
      <p>需要接受用户协议才能使用应用</p>
      <TextButton onPressed={onConfirm}>重新确认</TextButton>
    </div>
  )
}
