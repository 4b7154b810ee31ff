import type { ComponentType, ReactNode, SVGProps } from 'react'

import { BaseButton } from '@/core/widgets/buttons/base_button'
import CloudOff from '~icons/material-symbols/cloud-off-outline-rounded'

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

/** Shown in place of something that could not be loaded. */
export function LoadFailure({ error, onRetry }: { error: string | null; onRetry: () => void }) {
  return (
    <Notice icon={CloudOff} action="重新加载" onAction={onRetry}>
      <span className={styles.failure}>加载失败：{error}</span>
    </Notice>
  )
}
