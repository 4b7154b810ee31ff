import { useId } from 'react'

import { usePage } from '@/core/navigation/page'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import type { ServiceItem } from '@/data/share/service/service_records'
import { routes } from '@/presentation/routes'

import { LowestPrice } from './price_text'
import styles from './service_item_card.module.css'
import { ServicePicture } from './service_picture'

/** One service in the list of the catalogue. */
export function ServiceItemCard({ service }: { service: ServiceItem }) {
  const page = usePage()
  const nameId = useId()
  const serviceId = String(service.id ?? '')
  const open = () => void page.push(routes.guest_service_detail.at({ serviceId }))
  return (
    <article className={styles.card}>
      <div className={styles.about} onClick={open}>
        <ServicePicture src={service.imageUrl} />
        <div className={styles.words}>
          <div className={styles.head}>
            <h2 id={nameId} className={styles.name}>{service.name}</h2>
            <LowestPrice prices={service.prices} />
          </div>
          <p className={styles.description}>{service.shortDescription}</p>
        </div>
      </div>
      <div className={styles.actions}>
        <BaseOutlinedButton aria-describedby={nameId} onPressed={open}>查看更多</BaseOutlinedButton>
        <BaseButton aria-describedby={nameId} onPressed={() => void page.push(routes.cr_order_place.at({ serviceId }))}>下单</BaseButton>
      </div>
    </article>
  )
}
