import type { ReactNode } from 'react'

import { classNames } from '@/core/widgets/class_names'
import { Spinner } from '@/core/widgets/spinner'

import styles from './pressable.module.css'

export interface ButtonProps {
  /** Without it the button is disabled. */
  onPressed?: () => void
  children: ReactNode
  /** Shows a spinner in place of the label and takes no press. */
  isLoading?: boolean
  enabled?: boolean
  /** Width, height, colours and corners are the page's to change: its own styles win over the kit's. */
  className?: string
  'aria-label'?: string
}

/** What all buttons have in common, without a look of its own. */
export function Pressable({ onPressed, children, isLoading = false, enabled = true, className, ...aria }: ButtonProps) {
  return (
    <button
      {...aria}
      type="button"
      className={classNames(styles.pressable, className)}
      disabled={!onPressed || !enabled || isLoading}
      aria-busy={isLoading || undefined}
      onClick={() => onPressed?.()}
    >
      <span className={styles.label}>{children}</span>
      {isLoading && <Spinner className={styles.spinner} />}
    </button>
  )
}
