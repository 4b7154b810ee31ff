import type { CgOrderDetailResponse } from '@/data/cg/order/cg_order_detail_records'
import { TaskCode } from '@/domain/task_code'
import { lineBetween, type MapPicture, mapPoint, markerAt } from '@/presentation/common/map/map_painter'
import type { Position } from '@/presentation/features/cg/common/locate'

export const placesOf = (order: CgOrderDetailResponse) => ({
  home: mapPoint(order.crProfileLatitude, order.crProfileLongitude),
  hospital: mapPoint(order.hospitalLatitude, order.hospitalLongitude),
})

/** The places of a way, and the lines between them. Places without coordinates are left out. */
export function pictureOfTrip(order: CgOrderDetailResponse, taskId: number, position: Position | null): MapPicture {
  const places = placesOf(order)
  const isToHospital = taskId === TaskCode.goToHospital.id
  const home = isToHospital && !order.needPickup ? null : places.home
  const hospital = taskId === TaskCode.sendUserHome.id ? null : places.hospital
  const here = mapPoint(position?.latitude, position?.longitude)
  return {
    markers: [
      ...markerAt(home, 'normal', order.crProfileAddress || order.crProfileName),
      ...markerAt(hospital, 'hospital', order.hospitalName || '医院'),
      ...markerAt(here, 'location_task', '我的位置'),
    ],
    lines: isToHospital
      ? lineBetween(hospital, here)
      : [...lineBetween(home, here), ...(here ? lineBetween(hospital, home, true) : [])],
  }
}
