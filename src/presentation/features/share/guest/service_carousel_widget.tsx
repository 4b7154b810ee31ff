import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { keyed } from '@/core/widgets/keyed'
import { Pager } from '@/core/widgets/pager/pager'
import type { ServiceItem } from '@/data/share/service/service_records'
import { ServicePicture } from '@/presentation/common/catalogue/service_picture'
import { Head } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'

import styles from './service_carousel_widget.module.css'

/** This many pictures are drawn beyond the one in view. */
const AHEAD = 5

interface Props {
  /** `null` until the catalogue is there. */
  services: readonly ServiceItem[] | null
  shownId: string
}

/** The other services of the catalogue, below the one that is shown. */
export function ServiceCarouselWidget({ services, shownId }: Props) {
  const page = usePage()
  const others = services?.filter(({ id }) => String(id) !== shownId) ?? []
  const [reached, setReached] = useState(0)
  return (
    <section className={styles.others}>
      <Head title="更多服务" />
      {services && !others.length ? <p className={styles.none}>暂时没有其他服务</p> : (
        <Pager className={styles.pages} onPage={(at) => setReached(Math.max(reached, at))}>
          {keyed(others.slice(0, reached + AHEAD), ({ id }) => id).map(([key, { id, name, imageUrl }]) => (
            <button
              key={key}
              type="button"
              className={styles.service}
              onClick={() => void page.push(routes.guest_service_detail.at({ serviceId: String(id ?? '') }))}
            >
              <ServicePicture src={imageUrl} className={styles.picture} />
              <span className={styles.name}>{name}</span>
            </button>
          ))}
        </Pager>
      )}
    </section>
  )
}
