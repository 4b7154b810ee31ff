import { isPhoneElsewhere } from '@/core/utils/date_utils'

import styles from './china_time.module.css'

/** Within the title of what asks for a date or a time: abroad, people would take it for their own. */
export const ChinaTime = () => isPhoneElsewhere() && <small className={styles.note}>北京时间</small>
