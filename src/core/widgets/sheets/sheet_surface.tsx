import type { KeyboardEventHandler, ReactNode } from 'react'

import { IconButton } from '@/core/widgets/buttons/icon_button'
import { classNames } from '@/core/widgets/class_names'
import Close from '~icons/material-symbols/close-rounded'

import styles from './sheet_surface.module.css'

interface Props {
  title?: string
  /** Stands before the title. */
  icon?: ReactNode
  /** Adds a cross beside the title, which calls this. */
  onClose?: () => void
  children: ReactNode
  /** Stays in sight while the rest scrolls. */
  foot?: ReactNode
  /** For rows that reach from edge to edge. */
  isWide?: boolean
  /** When false, something in it scrolls instead, as a long list does. */
  scrollable?: boolean
  className?: string
  onKeyDown?: KeyboardEventHandler
}

/**
 * The ground of every sheet. What doesn't fit scrolls, between the title and a foot that stay, and above the keyboard.
 * Its top is the grip for a mouse; fingers pull it anywhere.
 */
export function SheetSurface({
  title, icon, onClose, children, foot, isWide = false, scrollable = true, className, onKeyDown,
}: Props) {
  return (
    <div className={classNames(styles.surface, className)} onKeyDown={onKeyDown}>
      <header className={styles.header} data-handle>
        {icon}
        {title && <h2 className={styles.title}>{title}</h2>}
        {onClose && <IconButton data-way-out aria-label="关闭" className={styles.close} onPressed={onClose}><Close /></IconButton>}
      </header>
      <div className={classNames(styles.body, scrollable && styles.scroll, !isWide && styles.inset)}>{children}</div>
      {foot && <footer className={styles.foot}>{foot}</footer>}
    </div>
  )
}
