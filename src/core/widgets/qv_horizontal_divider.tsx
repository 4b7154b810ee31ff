import { classNames } from './class_names'
import styles from './qv_horizontal_divider.module.css'

interface Props {
  isDashed?: boolean
  /** Its `color` is the line's. */
  className?: string
}

export function QVHorizontalDivider({ isDashed, className }: Props) {
  return <hr className={classNames(styles.line, isDashed && styles.dashed, className)} />
}
