import { useEffect } from 'react'

import { useLoad, usePage } from '@/core/navigation/page'
import { useNotifier, useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { NetworkImage } from '@/core/widgets/network_image'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadFailure } from '@/core/widgets/notice/notice'
import { serviceDetailProvider, serviceProvider } from '@/presentation/common/catalogue/service_providers'
import { Card } from '@/presentation/frame/card/card'
import { type RouteArgs, routes } from '@/presentation/routes'
import ArrowBack from '~icons/material-symbols/arrow-back'

import styles from './guest_service_detail_page.module.css'
import { ServiceCarouselWidget } from './service_carousel_widget'
import { ServiceFacts } from './service_facts'

/** One service. What the catalogue already knows of it is shown at once. */
export function GuestServiceDetailPage({ serviceId }: RouteArgs<'guest_service_detail'>) {
  const page = usePage()
  const catalogue = useNotifier(serviceProvider)
  const services = useWatch(serviceProvider, ({ data }) => data?.items ?? null)
  const hasNoCatalogue = useWatch(serviceProvider, ({ data, state }) => !data && state === 'error')
  const detail = useNotifier(serviceDetailProvider(serviceId))
  const { data, error } = useWatch(serviceDetailProvider(serviceId), ({ data, error }) => ({ data, error }))
  const service = data ?? services?.find(({ id }) => String(id) === serviceId)

  const reload = useLoad(detail, (detail) => detail.load({ toast: detail.state.data !== null }))
  useEffect(() => {
    if (!catalogue.state.data) void catalogue.load()
  }, [catalogue])

  const book = () => void page.push(routes.cr_order_place.at({ serviceId }))
  return (
    <div className={styles.page}>
      <header className={styles.bar}>
        <IconButton data-way-out aria-label="返回" className={styles.back} onPressed={() => page.back()}>
          <ArrowBack className={styles.onPicture} />
          <ArrowBack className={styles.onBar} />
        </IconButton>
        <div className={styles.ground} />
        <div className={styles.title}>{service?.name}</div>
      </header>
      <main className={styles.content}>
        <div
          ref={showIfThere}
          className={styles.picture}
          onLoadCapture={({ currentTarget }) => showIfThere(currentTarget)}
        >
          <NetworkImage src={service?.imageUrl} />
        </div>
        <div className={styles.cards}>
          {service && <ServiceFacts service={service} />}
          {!service && !error && <Coming />}
          {!service && error && <Card><LoadFailure error={error} onRetry={reload} /></Card>}
          {!hasNoCatalogue && <ServiceCarouselWidget services={services} shownId={serviceId} />}
        </div>
      </main>
      <footer className={styles.foot}>
        <BaseButton wide onPressed={book}>下单</BaseButton>
      </footer>
    </div>
  )
}

/** Shows a picture at once if the browser has it from the catalogue. Any other one fades in when it has loaded. */
function showIfThere(frame: HTMLElement | null) {
  if (frame?.querySelector('img')?.complete) frame.dataset.loaded = ''
}
