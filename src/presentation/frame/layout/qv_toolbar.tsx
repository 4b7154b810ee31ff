import type { ReactNode } from 'react'

import { usePage } from '@/core/navigation/page'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { classNames } from '@/core/widgets/class_names'
import ArrowBack from '~icons/material-symbols/arrow-back'

import styles from './qv_toolbar.module.css'

export interface QVToolbarProps {
  title?: string
  actions?: ReactNode
  showBack?: boolean
  /** Without this, the arrow does what the phone's back button does, but leads to the start where that leaves the app. */
  onBack?: () => void
  onTitleTap?: () => void
  /** May give the bar another background than the page's. */
  className?: string
}

export function QVToolbar({ title, actions, showBack = true, onBack, onTitleTap, className }: QVToolbarProps) {
  const page = usePage()
  return (
    <header className={classNames(styles.toolbar, className)}>
      <div className={styles.start}>
        {showBack && <IconButton data-way-out aria-label="返回" onPressed={onBack ?? (() => page.back())}><ArrowBack /></IconButton>}
      </div>
      {title && (
        <h1 className={styles.title}>
          {onTitleTap ? <button type="button" onClick={onTitleTap}>{title}</button> : title}
        </h1>
      )}
      <div className={styles.end}>{actions}</div>
    </header>
  )
}
