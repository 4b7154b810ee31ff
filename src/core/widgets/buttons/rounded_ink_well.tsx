import type { ReactNode } from 'react'

import { classNames } from '@/core/widgets/class_names'

import { pressedByKey } from './pressed_by_key'
import styles from './rounded_ink_well.module.css'
import { type OnPress, usePress } from './use_press'

interface Props {
  onTap: OnPress
  children: ReactNode
  /** The name for screen readers, where the content is too long for one or has controls of its own. */
  'aria-label'?: string
  /** For a row or card that unfolds its own content. */
  'aria-expanded'?: boolean
  /** Gives the looks. The corners are 16 px unless this changes them. */
  className?: string
}

const CONTROLS = 'a, button, input, label, select, textarea, [tabindex="0"]'

/** A row or card that is one tap target. Controls inside it keep their taps to themselves. */
export function RoundedInkWell({ onTap, children, className, ...aria }: Props) {
  const [isBusy, press] = usePress(onTap)
  return (
    <div
      {...aria}
      className={classNames(styles.well, className)}
      role="button"
      tabIndex={0}
      aria-busy={isBusy || undefined}
      onClick={({ target, currentTarget }) => {
        if (target instanceof Element && target.closest(CONTROLS) === currentTarget) press()
      }}
      onKeyDown={pressedByKey}
    >
      {children}
    </div>
  )
}
