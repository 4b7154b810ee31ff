import { PushMessageType } from '@/domain/push_message_type'
import { ServiceTimingUiStatus } from '@/domain/service_type'
import { lineBetween, type MapPicture, mapPoint, markerAt } from '@/presentation/common/map/map_painter'
import { isCareInHospital } from '@/presentation/common/order/care_place'

import type { CrOrderProgress } from './cr_order_progress_notifier'

/**
 * Where the caregiver is going. If no message has told, the clock of the booked time does: it starts before the way to the
 * hospital, and stops there.
 */
function wayOf({ order, setOut, serviceStatus }: CrOrderProgress): PushMessageType {
  if (isCareInHospital(order)) return PushMessageType.cgSetOutHospital
  if (setOut) return setOut
  switch (ServiceTimingUiStatus.fromId(serviceStatus?.statusCode)) {
    case ServiceTimingUiStatus.inProgress:
    case ServiceTimingUiStatus.overtime:
      return PushMessageType.cgSetOutHospital
    case ServiceTimingUiStatus.finished:
      return PushMessageType.cgSetOutBackHome
    default:
      return PushMessageType.cgSetOutHome
  }
}

/** Where the caregiver is, and where they are going. */
export function pictureOfTrip(data: CrOrderProgress): MapPicture {
  const { order } = data
  const home = mapPoint(order.crLatitude, order.crLongitude)
  const hospital = mapPoint(order.hospitalLatitude, order.hospitalLongitude)
  const caregiver = mapPoint(order.cgLatitude, order.cgLongitude)
  const way = wayOf(data)
  return {
    markers: [
      ...markerAt(hospital, 'hospital', order.hospitalName || '医院'),
      ...markerAt(home, 'normal', order.crName),
      ...markerAt(caregiver, 'location_task', order.cgName || '照护师', '正在前往'),
    ],
    lines: way === PushMessageType.cgSetOutHospital ? lineBetween(hospital, caregiver) : [
      ...lineBetween(home, caregiver),
      ...(way === PushMessageType.cgSetOutHome ? lineBetween(hospital, home, true) : []),
    ],
  }
}
