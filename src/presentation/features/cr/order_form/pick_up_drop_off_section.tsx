import { useWatch } from '@/core/state/react'
import { yuan } from '@/core/utils/money'
import { TransportationHomeType } from '@/domain/order_options'
import { Card } from '@/presentation/frame/card/card'

import { ChoiceSection } from './choice_section'
import { Offer } from './offer'
import { crPlaceOrderProvider } from './order_form_providers'
import styles from './order_section.module.css'

/** Whether the caregiver fetches the person at home, and what that costs. */
export function CrPickUpDropOffWidget() {
  const offer = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo?.transportationHome)
  return (
    <ChoiceSection
      of="pickUpDropOff"
      title="服务类型"
      choice="transportationHomeTypeId"
      answers={TransportationHomeType.values}
      note={TransportationHomeType.hospital.subtitle}
    >
      {offer && (
        <Card className={styles.offer}>
          <Offer name={offer.title} price={offer.price ? yuan(offer.price) : '免费'} />
          <p>{offer.introduction}</p>
          <p className={styles.hint}>{offer.note}</p>
        </Card>
      )}
    </ChoiceSection>
  )
}
