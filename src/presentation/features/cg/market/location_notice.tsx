import { Notice } from '@/core/widgets/notice/notice'
import { leadToSettings } from '@/presentation/common/permissions/lead_to_settings'
import LocationOff from '~icons/material-symbols/location-off-outline-rounded'

/** Shown in place of the orders while the caregiver's position isn't known. */
export const LocationNotice = () => (
  <Notice icon={LocationOff} action="去开启" onAction={() => void leadToSettings()}>请开启位置服务以获取附近订单</Notice>
)
