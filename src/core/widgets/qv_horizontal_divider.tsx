import { classNames } from './class_names'
import styles from './qv_horizontal_divider.module.css'

interface Props {
  isDashed?: boolean
  /** The `color` of this class is the colour of the line. */
  className?: string
}

export function QVHorizontalDivider({ isDashed, className }: Props) {
  return <hr className={classNames(styles.line, isDashed && styles.dashed, className)} />
}
