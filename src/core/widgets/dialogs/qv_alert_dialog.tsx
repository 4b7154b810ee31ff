import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'

import { DialogSurface } from './dialog_surface'
import styles from './qv_alert_dialog.module.css'

interface Props {
  title: string
  content?: string
  cancelText: string
  confirmText: string
  onCancel: () => void
  onConfirm: () => void
}

/** A question with two answers. It closes nothing: what its buttons do is up to the caller. */
export function QVAlertDialog({ title, content, cancelText, confirmText, onCancel, onConfirm }: Props) {
  return (
    <DialogSurface>
      <h2 className={styles.title}>{title}</h2>
      {content && <p className={styles.content} data-message>{content}</p>}
      <div className={styles.actions}>
        <BaseOutlinedButton onPressed={onCancel}>{cancelText}</BaseOutlinedButton>
        <BaseButton onPressed={onConfirm}>{confirmText}</BaseButton>
      </div>
    </DialogSurface>
  )
}
