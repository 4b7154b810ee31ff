import { classNames } from '@/core/widgets/class_names'
import { keyed } from '@/core/widgets/keyed'
import Check from '~icons/material-symbols/check-rounded'
import Close from '~icons/material-symbols/close-rounded'

import styles from './chips.module.css'

interface ChipsProps<T> {
  label: string
  items: readonly { readonly value: T; readonly label: string; readonly isEnabled?: boolean }[]
  /** Whether one, several or none may be chosen is up to the page. */
  isChosen: (value: T) => boolean
  onTap: (value: T) => void
  /** Two to a row, equally wide. */
  isGrid?: boolean
}

/** Short answers side by side. */
export function Chips<T>({ label, items, isChosen, onTap, isGrid }: ChipsProps<T>) {
  return (
    <div role="group" aria-label={label} className={classNames(styles.chips, isGrid && styles.grid)}>
      {keyed(items, ({ label }) => label).map(([key, item]) => (
        <button
          key={key}
          type="button"
          className={classNames(styles.chip, styles.choice)}
          aria-pressed={isChosen(item.value)}
          disabled={item.isEnabled === false}
          onClick={() => onTap(item.value)}
        >
          {isChosen(item.value) && <Check aria-hidden />}
          {item.label}
        </button>
      ))}
    </div>
  )
}

interface LabelsProps {
  label: string
  texts: readonly string[]
  /** Adds a cross to each chip, which calls this. */
  onRemove?: (text: string) => void
}

/** Chips to read, or to take away again. */
export function Labels({ label, texts, onRemove }: LabelsProps) {
  return (
    <ul aria-label={label} className={styles.chips}>
      {keyed(texts, (text) => text).map(([key, text]) => (
        <li key={key} className={styles.chip}>
          {text}
          {onRemove && (
            <button type="button" className={styles.remove} aria-label={`删除${text}`} onClick={() => onRemove(text)}><Close /></button>
          )}
        </li>
      ))}
    </ul>
  )
}
