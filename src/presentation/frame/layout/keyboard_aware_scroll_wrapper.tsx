import type { ReactNode } from 'react'

import { classNames } from '@/core/widgets/class_names'

import styles from './keyboard_aware_scroll_wrapper.module.css'

/** Fills the room that is left, and scrolls. The page ends above the keyboard, which therefore covers no field. */
export function KeyboardAwareScrollWrapper({ children, className }: { children: ReactNode; className?: string }) {
  return <div className={classNames(styles.scroll, className)}>{children}</div>
}
