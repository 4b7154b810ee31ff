import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { TextButton } from '@/core/widgets/buttons/text_button'
import { classNames } from '@/core/widgets/class_names'
import { type MapPoint, openMapView, type TencentMapController } from '@/platform/map_view'

import styles from './native_tencent_map.module.css'

interface Props {
  /** The middle of the map when it opens. Later, the controller moves it. */
  center?: MapPoint | null
  className?: string
  /** Called once the map takes commands. */
  onCreated: (controller: TencentMapController) => void
}

/** A map that does what its controller says. */
export function NativeTencentMap({ center = null, className, onCreated }: Props) {
  const place = useRef<HTMLDivElement>(null)
  const [attempt, setAttempt] = useState(1)
  const [failed, setFailed] = useState(0)
  const open = useEffectEvent(() => openMapView(place.current!, center))
  const created = useEffectEvent(onCreated)

  useEffect(() => {
    let isWanted = true
    const opening = open()
    opening.then(({ controller }) => isWanted && created(controller), () => isWanted && setFailed(attempt))
    return () => {
      isWanted = false
      opening.then((view) => view.close(), () => {})
    }
  }, [attempt])

  return (
    <section className={classNames(styles.map, className)} aria-label="地图">
      <div ref={place} className={styles.place} />
      {failed === attempt && (
        <p className={styles.failure}>
          地图加载失败
          <TextButton onPressed={() => setAttempt(attempt + 1)}>重新加载</TextButton>
        </p>
      )}
    </section>
  )
}
