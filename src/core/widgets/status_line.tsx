import { classNames } from './class_names'
import styles from './status_line.module.css'

interface Props {
  isDashed?: boolean
  /** Gives the box its size. The line follows the left edge of the box, in the `color` of this class. */
  className?: string
}

/** The upright line that joins the sections of a form. */
export function StatusLine({ isDashed, className }: Props) {
  return <div className={classNames(styles.box, isDashed && styles.dashed, className)} />
}
