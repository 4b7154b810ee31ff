import { classNames } from '@/core/widgets/class_names'

import styles from './slogan.module.css'

/** Stands on the banner, and breaks between words. */
export const Slogan = ({ className }: { className?: string }) => (
  <div className={classNames(styles.slogan, className)}>
    <p>家人<wbr />信得过的<wbr />专业<wbr />照护者</p>
    <p>尽心完成<wbr />家人的<wbr />职责</p>
  </div>
)
