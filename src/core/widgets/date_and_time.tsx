import { formattedYMDHMTime } from '@/core/utils/date_texts'

import styles from './date_and_time.module.css'

/** Where a line has no room for both date and time, it breaks between them and not at a hyphen. */
export function DateAndTime({ of, missing = '' }: { of: string | Date | null | undefined; missing?: string }) {
  const [date, time] = (formattedYMDHMTime(of) || missing).split(' ')
  return <><span className={styles.whole}>{date}</span> <span className={styles.whole}>{time}</span></>
}
