import type { ReactNode } from 'react'

import { classNames } from '@/core/widgets/class_names'

import { pressedByKey } from './pressed_by_key'
import styles from './text_link.module.css'

interface Props {
  /** Without it the text stands there as plain words, such as a countdown before "send again". */
  onPressed?: () => void
  children: ReactNode
  className?: string
}

/** An underlined link that flows and wraps with the sentence around it, as a button can't. */
export function TextLink({ onPressed, children, className }: Props) {
  return (
    <span
      className={classNames(styles.link, className)}
      role="link"
      tabIndex={onPressed ? 0 : undefined}
      aria-disabled={!onPressed || undefined}
      onClick={(event) => {
        if (!onPressed) return
        event.preventDefault() // a box whose label it stands in is not ticked by it
        onPressed()
      }}
      onKeyDown={pressedByKey}
    >
      {children}
    </span>
  )
}
