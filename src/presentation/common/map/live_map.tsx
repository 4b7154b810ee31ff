import { useEffect, useRef } from 'react'

import { MapPainter, type MapPicture } from './map_painter'
import { NativeTencentMap } from './native_tencent_map'

interface Props extends MapPicture {
  className?: string
}

/** A map with these markers and lines. It is drawn anew when they change. */
export function LiveMap({ className, ...picture }: Props) {
  const painter = useRef<MapPainter>(null)
  useEffect(() => void painter.current?.paint(picture))
  return (
    <NativeTencentMap
      className={className}
      center={picture.center ?? picture.markers[0]}
      onCreated={(map) => {
        painter.current = new MapPainter(map)
        void painter.current.paint(picture)
      }}
    />
  )
}
