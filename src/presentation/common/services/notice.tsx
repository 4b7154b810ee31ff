import type { ComponentType, ReactNode, SVGProps } from 'react'

import { BaseButton } from '@/core/widgets/buttons/base_button'

import styles from './notice.module.css'

interface Props {
  icon: ComponentType<SVGProps<SVGSVGElement>>
  children: ReactNode
  action?: string
  onAction?: () => void
}

/** Fills a page that has nothing else to show, and says what can be done about it. */
export function Notice({ icon: Icon, children, action, onAction }: Props) {
  return (
    <div className={styles.notice}>
      <Icon className={styles.icon} aria-hidden />
      <p>{children}</p>
      {action && <BaseButton onPressed={onAction}>{action}</BaseButton>}
    </div>
  )
}
