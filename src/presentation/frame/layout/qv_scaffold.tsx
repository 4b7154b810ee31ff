import type { ReactNode } from 'react'

import { classNames } from '@/core/widgets/class_names'

import { KeyboardAwareScrollWrapper } from './keyboard_aware_scroll_wrapper'
import styles from './qv_scaffold.module.css'
import { QVToolbar, type QVToolbarProps } from './qv_toolbar'

interface Props extends Omit<QVToolbarProps, 'className'> {
  children: ReactNode
  /** When false, the content fills the page and scrolls by itself, as a list does. */
  scrollable?: boolean
  /** Stays at the bottom while the content scrolls. */
  foot?: ReactNode
}

/** The frame of most pages. */
export function QVScaffold({ children, scrollable = true, foot, ...toolbar }: Props) {
  return (
    <div className={styles.page}>
      <QVToolbar {...toolbar} />
      <main className={classNames(styles.body, !scrollable && styles.inset)}>
        {scrollable
          ? <KeyboardAwareScrollWrapper className={styles.inset}>{children}</KeyboardAwareScrollWrapper>
          : children}
      </main>
      {foot && <footer className={styles.foot}>{foot}</footer>}
    </div>
  )
}
