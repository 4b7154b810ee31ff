import { Fragment, type ReactNode, useId } from 'react'

import { keyed } from '@/core/widgets/keyed'

import styles from './card.module.css'

interface RadioItem<T> {
  value: T
  label: string | null
  /** Stands there in place of the label, such as the same with a price. */
  content?: ReactNode
  /** Further rows that belong to this one. */
  below?: ReactNode
}

interface RadioProps<T> {
  label: string
  items: readonly RadioItem<T>[]
  value: T | undefined
  /** Without it the rows only tell. */
  onChanged?: (value: T) => void
}

/** One choice out of several that are all in sight. As in every row of a card, the whole row takes the tap. */
export function RadioRows<T>({ label, items, value, onChanged }: RadioProps<T>) {
  const name = useId()
  return (
    <div role="radiogroup" aria-label={label} className={styles.rows}>
      {keyed(items, ({ label }) => label).map(([key, item]) => (
        <Fragment key={key}>
          <label className={styles.row}>
            <input
              type="radio"
              name={name}
              checked={item.value === value}
              disabled={!onChanged}
              onChange={() => onChanged?.(item.value)}
            />
            {item.content ?? item.label}
          </label>
          {item.below}
        </Fragment>
      ))}
    </div>
  )
}

interface CheckProps {
  checked: boolean
  /** Without it the row only tells. */
  onChanged?: (checked: boolean) => void
  children: ReactNode
  /** For a row with a button of its own, whose name would be heard as part of this one. */
  'aria-label'?: string
}

/** One of several things that may be chosen together. */
export const CheckRow = ({ children, ...box }: CheckProps) =>
  <label className={styles.row}><Box {...box} />{children}</label>

/** Several `CheckRow`s that answer one question. */
export const CheckRows = ({ label, children }: { label: string; children: ReactNode }) =>
  <div role="group" aria-label={label} className={styles.rows}>{children}</div>

/** Something that is on or off, from the moment of the tap. */
export const SwitchRow = ({ children, ...box }: CheckProps) =>
  <label className={styles.row}>{children}<Box {...box} isSwitch /></label>

const Box = ({ checked, onChanged, isSwitch, ...aria }: Omit<CheckProps, 'children'> & { isSwitch?: boolean }) => (
  <input
    {...aria}
    type="checkbox"
    role={isSwitch ? 'switch' : undefined}
    checked={checked}
    disabled={!onChanged}
    onChange={({ target }) => onChanged?.(target.checked)}
  />
)
