import { createContext, type ReactNode, use } from 'react'

import { classNames } from '@/core/widgets/class_names'
import { Spinner } from '@/core/widgets/spinner'

import styles from './pressable.module.css'
import { type OnPress, usePress } from './use_press'

export interface ButtonProps {
  /** Without it the button is disabled. While a promise of it runs, the button is busy. */
  onPressed?: OnPress
  children: ReactNode
  /** Busy for another reason: a spinner stands in place of the label, and no press counts. */
  isLoading?: boolean
  enabled?: boolean
  /** A page may change width, height, colours and corners: its own styles win over the kit's. */
  className?: string
  'aria-label'?: string
  /** The id of a text that tells this button from others with the same name, such as the title of its card. */
  'aria-describedby'?: string
}

/** The id of what all buttons inside are about, such as the title of a card: other cards have buttons of the same names. */
export const AboutContext = createContext<string | undefined>(undefined)

/** What all buttons have in common, without styles that only some of them have. */
export function Pressable({ onPressed, children, isLoading = false, enabled = true, className, ...aria }: ButtonProps) {
  const [isWorking, press] = usePress(isLoading ? undefined : onPressed)
  const isBusy = isLoading || isWorking
  const about = use(AboutContext)
  return (
    <button
      aria-describedby={about}
      {...aria}
      type="button"
      className={classNames(styles.pressable, className)}
      disabled={!onPressed || !enabled}
      aria-busy={isBusy || undefined}
      aria-disabled={isBusy || undefined} // `disabled` would take the focus away
      onClick={press}
    >
      <span className={styles.label}>{children}</span>
      {isBusy && <Spinner className={styles.spinner} />}
    </button>
  )
}
