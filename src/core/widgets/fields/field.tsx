import { type ReactNode, useId } from 'react'

import { classNames } from '@/core/widgets/class_names'

import styles from './field.module.css'
import { keepsKeyboard } from './keeps_keyboard'

export interface FieldLook {
  labelText?: string
  /** A line of help below the field; an error takes its place. */
  helperText?: string
  /** `null` means that there is no error now: the room for one is kept, so that nothing below jumps when it comes. */
  errorText?: string | null
  prefixIcon?: ReactNode
  /** Something to press inside the field, such as "send code". */
  suffix?: ReactNode
  className?: string
}

interface Props extends FieldLook {
  /** Draws the control with these attributes: they tie the label and the error to it. */
  children: (control: { id: string; 'aria-invalid': boolean; 'aria-describedby'?: string; className?: string }) => ReactNode
}

/**
 * The frame of every underlined field: label, line, help and error. The label rests in an empty field like a hint and
 * makes room when the control is focused or filled.
 */
export function Field({ labelText, helperText, errorText, prefixIcon, suffix, className, children }: Props) {
  const id = useId()
  const note = errorText || helperText
  const control = {
    id,
    'aria-invalid': Boolean(errorText),
    'aria-describedby': note ? `${id}-note` : undefined,
    className: styles.control,
  }
  return (
    <div className={classNames(styles.field, className)} data-invalid={errorText ? true : undefined}>
      <div className={classNames(styles.line, suffix !== undefined && styles.wraps)}>
        {prefixIcon && <span className={styles.prefix}>{prefixIcon}</span>}
        <div className={styles.middle} data-labelled={labelText ? true : undefined}>
          {children(control)}
          {labelText && <label className={styles.label} htmlFor={id}>{labelText}</label>}
        </div>
        {suffix && <span className={styles.suffix} {...keepsKeyboard}>{suffix}</span>}
      </div>
      {(note || errorText !== undefined) && (
        <p id={`${id}-note`} className={styles.note} aria-live={errorText === undefined ? undefined : 'polite'} data-note>{note}</p>
      )}
    </div>
  )
}
