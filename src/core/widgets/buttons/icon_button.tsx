import { classNames } from '@/core/widgets/class_names'

import styles from './icon_button.module.css'
import { type ButtonProps, Pressable } from './pressable'

interface Props extends ButtonProps {
  /** What it does, for those who can't see the icon. */
  'aria-label': string
}

export function IconButton({ className, ...button }: Props) {
  return <Pressable {...button} className={classNames(styles.icon, className)} />
}
