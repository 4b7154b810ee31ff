import { keyed } from '@/core/widgets/keyed'

import styles from './chips.module.css'

interface Props<T> {
  label: string
  items: readonly { readonly value: T; readonly label: string }[]
  /** Whether one, several or none may be chosen is up to the page. */
  isChosen: (value: T) => boolean
  /** Without it they only tell. */
  onTap?: (value: T) => void
}

/** Short answers side by side. */
export function Chips<T>({ label, items, isChosen, onTap }: Props<T>) {
  return (
    <div role="group" aria-label={label} className={styles.chips}>
      {keyed(items, ({ label }) => label).map(([key, item]) => (
        <button
          key={key}
          type="button"
          className={styles.chip}
          aria-pressed={isChosen(item.value)}
          disabled={!onTap}
          onClick={() => onTap?.(item.value)}
        >
          {item.label}
        </button>
      ))}
    </div>
  )
}
