import { usePage } from '@/core/navigation/page'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { keyed } from '@/core/widgets/keyed'
import { SwipeTabs } from '@/core/widgets/tabs/swipe_tabs'
import type { ServiceItem } from '@/data/share/service/service_records'
import { Card } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'
import ChevronRight from '~icons/material-symbols/chevron-right-rounded'

import styles from './qv_service_section.module.css'
import { ServicePicture } from './service_picture'

interface Props {
  services: readonly ServiceItem[]
  onMore: () => void
}

/** The catalogue in short, for the home pages. */
export function QVServiceSection({ services, onMore }: Props) {
  const tabs = keyed(services, ({ id }) => id).map(([key, service]) => ({
    key, label: service.name ?? '', content: <QVServiceItemWidget service={service} />,
  }))
  return (
    <section>
      <div className={styles.head}>
        <h2 className={styles.title}>服务</h2>
        <TextButton className={styles.more} onPressed={onMore}>查看更多服务<ChevronRight aria-hidden /></TextButton>
      </div>
      {services.length > 0 && (
        <Card className={styles.card}>
          {/* If the catalogue changes, the new `key` makes the tabs begin at the first service again. */}
          <SwipeTabs key={tabs.map(({ key }) => key).join()} tabs={tabs} />
        </Card>
      )}
    </section>
  )
}

function QVServiceItemWidget({ service }: { service: ServiceItem }) {
  const page = usePage()
  const open = () => void page.push(routes.guest_service_detail.at({ serviceId: String(service.id ?? '') }))
  return (
    <div className={styles.item}>
      <div className={styles.about} onClick={open}>
        <ServicePicture src={service.imageUrl} />
        <p className={styles.description}>{service.shortDescription}</p>
      </div>
      <TextButton className={styles.open} onPressed={open}>查看详情</TextButton>
    </div>
  )
}
