import { classNames } from '@/core/widgets/class_names'

import styles from './base_button.module.css'
import { type ButtonProps, Pressable } from './pressable'

export interface BaseButtonProps extends ButtonProps {
  /** As wide as the place it stands in, instead of its label. */
  wide?: boolean
}

export function BaseButton({ wide, className, ...button }: BaseButtonProps) {
  return <Pressable {...button} className={classNames(styles.filled, wide && styles.wide, className)} />
}

export function BaseOutlinedButton({ wide, className, ...button }: BaseButtonProps) {
  return <Pressable {...button} className={classNames(styles.outlined, wide && styles.wide, className)} />
}
