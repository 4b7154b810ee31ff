import { Notice } from '@/core/widgets/notice/notice'
import { openAppSettings } from '@/platform/permissions'
import LocationOff from '~icons/material-symbols/location-off-outline-rounded'

/** Stands in the place of orders as long as nobody knows where the caregiver is. */
export const LocationNotice = () => (
  <Notice icon={LocationOff} action="去开启" onAction={() => void openAppSettings()}>请开启位置服务以获取附近订单</Notice>
)
