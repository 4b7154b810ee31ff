import { classNames } from '@/core/widgets/class_names'
import ArrowDropDown from '~icons/material-symbols/arrow-drop-down'

import { Field, type FieldLook } from './field'
import styles from './qv_dropdown_field.module.css'

interface Props<T> extends FieldLook {
  items: readonly { value: T; label: string }[]
  value: T | null
  onChanged: (value: T) => void
  enabled?: boolean
}

/** One choice out of a few, made in the phone's own list. */
export function QVDropdownField<T>({ items, value, onChanged, enabled = true, ...look }: Props<T>) {
  const chosen = items.findIndex((item) => item.value === value)
  return (
    <Field {...look}>
      {(control) => (
        <>
          <select
            {...control}
            className={classNames(control.className, styles.select)}
            value={chosen}
            data-empty={chosen < 0 || undefined}
            disabled={!enabled}
            onChange={(event) => {
              const item = items[Number(event.target.value)]
              if (item) onChanged(item.value)
            }}
          >
            <option value={-1} hidden disabled aria-label="未选择" />
            {items.map(({ label }, index) => <option key={label} value={index}>{label}</option>)}
          </select>
          <ArrowDropDown className={styles.arrow} />
        </>
      )}
    </Field>
  )
}
