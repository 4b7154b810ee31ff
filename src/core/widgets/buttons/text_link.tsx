import type { ReactNode } from 'react'

import { classNames } from '@/core/widgets/class_names'

import { pressedByKey } from './pressed_by_key'
import styles from './text_link.module.css'
import { type OnPress, usePress } from './use_press'

interface Props {
  /** Without it the text stands there as plain words, such as a countdown before "send again". */
  onPressed?: OnPress
  children: ReactNode
  className?: string
}

/** An underlined link that flows and wraps with the sentence around it, as a button can't. */
export function TextLink({ onPressed, children, className }: Props) {
  const [isBusy, press] = usePress(onPressed)
  return (
    <span
      className={classNames(styles.link, className)}
      role="link"
      tabIndex={onPressed ? 0 : undefined}
      aria-disabled={!onPressed || isBusy || undefined}
      onClick={(event) => {
        if (!onPressed) return
        event.preventDefault() // a link in the label of a box must not tick the box
        press()
      }}
      onKeyDown={pressedByKey}
    >
      {children}
    </span>
  )
}
