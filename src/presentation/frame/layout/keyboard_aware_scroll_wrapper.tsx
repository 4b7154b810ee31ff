import type { ReactNode } from 'react'

import { classNames } from '@/core/widgets/class_names'

import styles from './keyboard_aware_scroll_wrapper.module.css'

/** Takes the room that is left and scrolls. The screen ends above the keyboard, so a field is never below it. */
export function KeyboardAwareScrollWrapper({ children, className }: { children: ReactNode; className?: string }) {
  return <div className={classNames(styles.scroll, className)}>{children}</div>
}
