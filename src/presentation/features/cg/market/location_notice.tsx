import { Notice } from '@/core/widgets/notice/notice'
import { leadToSettings } from '@/presentation/common/permissions/lead_to_settings'
import LocationOff from '~icons/material-symbols/location-off-outline-rounded'

/** Stands in the place of orders as long as nobody knows where the caregiver is. */
export const LocationNotice = () => (
  <Notice icon={LocationOff} action="去开启" onAction={() => void leadToSettings()}>请开启位置服务以获取附近订单</Notice>
)
