import { classNames } from './class_names'
import styles from './spinner.module.css'

interface Props {
  /** What a screen reader says. Left out where it is clear already that something runs, as in a busy button. */
  label?: string
  className?: string
}

/** Takes the colour of the text around it. */
export function Spinner({ label, className }: Props) {
  return (
    <span
      className={classNames(styles.spinner, className)}
      role={label ? 'progressbar' : undefined}
      aria-label={label}
      aria-hidden={!label}
    />
  )
}
