import type { ReactNode } from 'react'

import { classNames } from '@/core/widgets/class_names'

import styles from './tab_page.module.css'

interface Props {
  bar: ReactNode
  children: ReactNode
  className?: string
}

/** The frame of a tab: its bar, and the content that scrolls below. That ends above the button of a running order. */
export function TabPage({ bar, children, className }: Props) {
  return (
    <div className={styles.page}>
      {bar}
      <main className={classNames(styles.content, className)}>{children}</main>
    </div>
  )
}
