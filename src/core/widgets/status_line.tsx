import { classNames } from './class_names'
import styles from './status_line.module.css'

interface Props {
  isDashed?: boolean
  /** Gives the box whose left edge the line follows; its `color` is the line's. */
  className?: string
}

/** The upright line that joins the sections of a form. */
export function StatusLine({ isDashed, className }: Props) {
  return <div className={classNames(styles.box, isDashed && styles.dashed, className)} />
}
