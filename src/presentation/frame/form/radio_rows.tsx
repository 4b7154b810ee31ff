import { useId } from 'react'

import styles from './radio_rows.module.css'

interface Props<T> {
  label: string
  items: readonly { value: T; label: string | null }[]
  value: T | undefined
  onChanged: (value: T) => void
}

/** One choice out of several that are all in sight. The whole row takes the tap. */
export function RadioRows<T>({ label, items, value, onChanged }: Props<T>) {
  const name = useId()
  return (
    <div role="radiogroup" aria-label={label}>
      {items.map((item) => (
        <label key={item.label} className={styles.row}>
          <input type="radio" name={name} checked={item.value === value} onChange={() => onChanged(item.value)} />
          {item.label}
        </label>
      ))}
    </div>
  )
}
