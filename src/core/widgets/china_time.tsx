import { isPhoneElsewhere } from '@/core/utils/date_utils'

import styles from './china_time.module.css'

/** Stands in the title where people choose a date or a time: abroad, they would take it for their own local time. */
export const ChinaTime = () => isPhoneElsewhere() && <small className={styles.note}>北京时间</small>
