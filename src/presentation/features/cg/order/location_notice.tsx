import { BaseButton } from '@/core/widgets/buttons/base_button'
import { openAppSettings } from '@/platform/permissions'

import styles from './location_notice.module.css'

/** Stands in the place of orders as long as nobody knows where the caregiver is. */
export const LocationNotice = () => (
  <div className={styles.notice}>
    <p>请开启位置服务以获取附近订单</p>
    <BaseButton onPressed={() => void openAppSettings()}>去开启</BaseButton>
  </div>
)
