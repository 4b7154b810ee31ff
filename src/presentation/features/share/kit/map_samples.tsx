import { useState } from 'react'

import { TextButton } from '@/core/widgets/buttons/text_button'
import { LiveMap } from '@/presentation/common/map/live_map'
import type { MapMarker } from '@/presentation/common/map/map_painter'

import styles from './map_samples.module.css'
import { Row, Sample } from './sample'

const here = { lat: 32.067, lng: 118.77 }
const home = { lat: 32.0105, lng: 118.735 }
const hospital = { lat: 32.0432, lng: 118.7744 }
const icons = ['normal', 'normal', 'urgent', 'super_urgent'] as const

/** Around the position, ever farther out. */
const orders = Array.from({ length: 40 }, (_, index): MapMarker => ({
  lat: here.lat + Math.sin(index * 2.4) * index * 0.003,
  lng: here.lng + Math.cos(index * 2.4) * index * 0.004,
  icon: icons[index % icons.length]!,
  title: '陪诊服务',
  snippet: `${88 + index * 10}.0`,
}))

export function MapSamples() {
  const [count, setCount] = useState(8)
  return (
    <Sample name="LiveMap" use="Whatever lies somewhere. Markers, lines and the middle come as data; mapPoint() reads coordinates.">
      <LiveMap
        className={styles.map}
        center={here}
        padding={100}
        markers={[{ ...here, icon: 'location', title: '我的位置' }, ...orders.slice(0, count)]}
      />
      <Row>
        {[0, 8, 40].map((next) => <TextButton key={next} onPressed={() => setCount(next)}>{`${next} 个订单`}</TextButton>)}
      </Row>
      <LiveMap
        className={styles.map}
        markers={[
          { ...home, icon: 'normal', title: '南京市建邺区江东中路 98 号' },
          { ...hospital, icon: 'hospital', title: '鼓楼医院' },
          { ...here, icon: 'location_task', title: '王照护', snippet: '正在前往' },
        ]}
        lines={[{ points: [home, here] }, { points: [hospital, home], isDotted: true }]}
      />
    </Sample>
  )
}
