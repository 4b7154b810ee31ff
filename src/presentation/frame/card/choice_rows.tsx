import { type ReactNode, useId } from 'react'

import { keyed } from '@/core/widgets/keyed'

import styles from './card.module.css'

interface RadioProps<T> {
  label: string
  items: readonly { value: T; label: string | null }[]
  value: T | undefined
  onChanged: (value: T) => void
}

/** One choice out of several that are all in sight. As in every row of a card, the whole row takes the tap. */
export function RadioRows<T>({ label, items, value, onChanged }: RadioProps<T>) {
  const name = useId()
  return (
    <div role="radiogroup" aria-label={label} className={styles.rows}>
      {keyed(items, ({ label }) => label).map(([key, item]) => (
        <label key={key} className={styles.row}>
          <input type="radio" name={name} checked={item.value === value} onChange={() => onChanged(item.value)} />
          {item.label}
        </label>
      ))}
    </div>
  )
}

interface CheckProps {
  checked: boolean
  /** Without it the row only tells. */
  onChanged?: (checked: boolean) => void
  children: ReactNode
}

/** One of several things that may be chosen together. */
export const CheckRow = ({ children, ...box }: CheckProps) =>
  <label className={styles.row}><Box {...box} />{children}</label>

/** Something that is on or off, from the moment of the tap. */
export const SwitchRow = ({ children, ...box }: CheckProps) =>
  <label className={styles.row}>{children}<Box {...box} isSwitch /></label>

const Box = ({ checked, onChanged, isSwitch }: Omit<CheckProps, 'children'> & { isSwitch?: boolean }) => (
  <input
    type="checkbox"
    role={isSwitch ? 'switch' : undefined}
    checked={checked}
    disabled={!onChanged}
    onChange={({ target }) => onChanged?.(target.checked)}
  />
)
