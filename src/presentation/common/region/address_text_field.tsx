import { classNames } from '@/core/widgets/class_names'
import { Field } from '@/core/widgets/fields/field'
import ArrowDropDown from '~icons/material-symbols/arrow-drop-down'

import styles from './address_text_field.module.css'

interface Props {
  /** The chosen region as text, "" while there is none. */
  value: string
  onTap: () => void
  hintText?: string
  errorText?: string | null
}

/** Shows the region of an address; a tap is for opening the `AddressBottomSheet`. */
export function AddressTextField({ value, onTap, hintText = '请选择', errorText }: Props) {
  return (
    <Field labelText="所在地区" errorText={errorText}>
      {(control) => (
        <>
          <button
            {...control}
            type="button"
            aria-haspopup="dialog"
            aria-label={`所在地区 ${value || hintText}`}
            className={classNames(control.className, styles.value)}
            data-hint={!value || undefined}
            onClick={onTap}
          >
            {value || hintText}
          </button>
          <ArrowDropDown className={styles.arrow} />
        </>
      )}
    </Field>
  )
}
