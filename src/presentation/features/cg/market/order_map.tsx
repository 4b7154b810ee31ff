import type { ReactNode } from 'react'

import { toDecimalString } from '@/core/utils/money'
import type { CgNearbyOrderResponse } from '@/data/cg/order/nearby_order_records'
import { OrderType } from '@/domain/order_type'
import { LiveMap } from '@/presentation/common/map/live_map'
import { type MapMarker, mapPoint } from '@/presentation/common/map/map_painter'
import type { Position } from '@/presentation/features/cg/common/locate'

import { urgencyOf } from './nearby_order_facts'
import styles from './order_map.module.css'

interface Props {
  /** The orders of the chosen tab. */
  orders: readonly CgNearbyOrderResponse[]
  /** Where the caregiver is; `null` while that isn't known. */
  position: Position | null
  /** Floats over the top of the map. */
  head: ReactNode
  /** The panel below the map. What it shows above its rounded top floats over the map. */
  children: ReactNode
}

/** The zoom of a map that shows only the caregiver, who should recognise their town. */
const TOWN = 12

function markerOf(order: CgNearbyOrderResponse): MapMarker[] {
  const { orderType, serviceName, price, crLatitude, crLongitude } = order
  const place = mapPoint(crLatitude, crLongitude)
  if (!place) return []
  const type = OrderType.fromType(orderType)
  const icon = type === OrderType.superUrgent ? 'super_urgent' : type === OrderType.urgent ? 'urgent' : 'normal'
  return [{ ...place, icon, title: [urgencyOf(order), serviceName].filter(Boolean).join(' '), snippet: toDecimalString(price) }]
}

/** The orders around a caregiver, with their prices. */
export function OrderMap({ orders, position, head, children }: Props) {
  const here = position && mapPoint(position.latitude, position.longitude)
  const self: MapMarker[] = here ? [{ ...here, icon: 'location', title: '我的位置' }] : []
  const markers = [...self, ...orders.flatMap(markerOf)]
  return (
    <div className={styles.market}>
      <LiveMap
        className={styles.map}
        markers={markers}
        center={here}
        padding={100}
        zoom={markers.length > 1 ? undefined : TOWN}
      />
      {head}
      <div className={styles.panel} data-over-map>{children}</div>
    </div>
  )
}
