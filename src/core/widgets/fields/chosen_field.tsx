import { classNames } from '@/core/widgets/class_names'
import ArrowDropDown from '~icons/material-symbols/arrow-drop-down-rounded'

import styles from './chosen_field.module.css'
import { Field, type FieldLook } from './field'

interface Props extends FieldLook {
  /** "" while nothing is chosen. */
  text: string
  hintText?: string
  /** Opens what the text is chosen from. */
  onTap: () => void
}

/** A field whose text is chosen instead of typed, such as a region, a date or a hospital. */
export function ChosenField({ text, hintText = '', onTap, ...look }: Props) {
  const shown = text || hintText
  return (
    <Field {...look}>
      {(control) => (
        <>
          <button
            {...control}
            type="button"
            className={classNames(control.className, styles.value)}
            aria-haspopup="dialog"
            aria-label={[look.labelText, shown].filter(Boolean).join(' ')}
            data-empty={!shown || undefined}
            data-hint={!text || undefined}
            onClick={onTap}
          >
            <span>{shown}</span>
          </button>
          <ArrowDropDown className={styles.arrow} aria-hidden />
        </>
      )}
    </Field>
  )
}
