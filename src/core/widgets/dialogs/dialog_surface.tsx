import type { ReactNode } from 'react'

import { classNames } from '@/core/widgets/class_names'

import styles from './dialog_surface.module.css'

/** The ground of every dialog: a column that scrolls when the screen is too low for it. */
export function DialogSurface({ children, className }: { children: ReactNode; className?: string }) {
  return <div className={classNames(styles.surface, className)}>{children}</div>
}
