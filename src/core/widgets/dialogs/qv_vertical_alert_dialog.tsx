import type { ReactNode } from 'react'

import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { TextLink } from '@/core/widgets/buttons/text_link'

import { DialogSurface } from './dialog_surface'
import styles from './qv_vertical_alert_dialog.module.css'

interface Props {
  title: string
  content?: ReactNode
  primaryText: string
  onPrimary: () => void
  secondaryText?: string
  onSecondary?: () => void
  linkText?: string
  onLink?: () => void
  icon?: ReactNode
}

/** A notice, or a choice that people should think about. Buttons stand one above the other, and a link may lead out. */
export function QVVerticalAlertDialog({
  title, content, primaryText, onPrimary, secondaryText, onSecondary, linkText, onLink, icon,
}: Props) {
  return (
    <DialogSurface className={styles.dialog}>
      {icon && <div className={styles.icon}>{icon}</div>}
      <h2 className={styles.title}>{title}</h2>
      <div className={styles.content} data-message>{content}</div>
      <BaseButton wide onPressed={onPrimary}>{primaryText}</BaseButton>
      {secondaryText && <BaseOutlinedButton wide onPressed={onSecondary}>{secondaryText}</BaseOutlinedButton>}
      {linkText && <TextLink onPressed={onLink}>{linkText}</TextLink>}
    </DialogSurface>
  )
}
