import type { CgOrderDetailResponse } from '@/data/cg/order/cg_order_detail_records'
import { TaskCode } from '@/domain/task_code'
import type { MapPoint } from '@/platform/map_view'
import { type MapLine, type MapMarker, type MapPicture, mapPoint } from '@/presentation/common/map/map_painter'

import type { Position } from './locate'

export const placesOf = (order: CgOrderDetailResponse) => ({
  home: mapPoint(order.crProfileLatitude, order.crProfileLongitude),
  hospital: mapPoint(order.hospitalLatitude, order.hospitalLongitude),
})

/** Where the way leads, and what lies on it. A place that nobody knows is left out. */
export function pictureOfTrip(order: CgOrderDetailResponse, taskId: number, position: Position | null): MapPicture {
  const places = placesOf(order)
  const isToHospital = taskId === TaskCode.goToHospital.id
  const home = isToHospital && !order.needPickup ? null : places.home
  const hospital = taskId === TaskCode.sendUserHome.id ? null : places.hospital
  const here = mapPoint(position?.latitude, position?.longitude)
  const marker = (point: MapPoint | null, icon: MapMarker['icon'], title: string): MapMarker[] =>
    (point ? [{ ...point, icon, title }] : [])
  const line = (from: MapPoint | null, to: MapPoint | null, isDotted = false): MapLine[] =>
    (from && to ? [{ points: [from, to], isDotted }] : [])
  return {
    markers: [
      ...marker(home, 'normal', order.crProfileAddress || order.crProfileName),
      ...marker(hospital, 'hospital', order.hospitalName || '医院'),
      ...marker(here, 'location_task', '我的位置'),
    ],
    lines: isToHospital
      ? line(hospital, here)
      : [...line(home, here), ...(here ? line(hospital, home, true) : [])],
  }
}
