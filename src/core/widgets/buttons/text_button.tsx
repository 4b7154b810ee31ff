import { classNames } from '@/core/widgets/class_names'

import { type ButtonProps, Pressable } from './pressable'
import styles from './text_button.module.css'

export function TextButton({ className, ...button }: ButtonProps) {
  return <Pressable {...button} className={classNames(styles.text, className)} />
}
