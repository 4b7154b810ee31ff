import { classNames } from '@/core/widgets/class_names'

import styles from './slogan.module.css'

/** Stands on the banner. */
export const Slogan = ({ className }: { className?: string }) => (
  <div className={classNames(styles.slogan, className)}>
    <p>家人信得过的专业照护者</p>
    <p>尽心完成家人的职责</p>
  </div>
)
