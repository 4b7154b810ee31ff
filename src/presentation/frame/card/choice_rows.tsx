import { Fragment, type ReactNode, useId } from 'react'

import { keyed } from '@/core/widgets/keyed'

import styles from './card.module.css'

interface RadioItem<T> {
  value: T
  label: string | null
  /** Shown in place of the label, such as the label with a price. */
  content?: ReactNode
  /** Further rows that belong to this one. */
  below?: ReactNode
}

interface RadioProps<T> {
  label: string
  items: readonly RadioItem<T>[]
  value: T | undefined
  /** Without this, the rows show the choice, but nobody can change it. */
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
  /** Without this, the row shows the choice, but nobody can change it. */
  onChanged?: (checked: boolean) => void
  children: ReactNode
  /** For a row that contains a button: screen readers would read the button's name as a part of the row's. */
  'aria-label'?: string
}

/** One of several things that may be chosen together. */
export const CheckRow = ({ children, ...box }: CheckProps) =>
  <label className={styles.row}><Box {...box} />{children}</label>

/** Several `CheckRow`s that answer one question. */
export const CheckRows = ({ label, children }: { label: string; children: ReactNode }) =>
  <div role="group" aria-label={label} className={styles.rows}>{children}</div>

/** Something that a tap switches on or off at once. */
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
