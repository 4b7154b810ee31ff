import type { ServiceItem } from '@/data/share/service/service_records'
import { PriceText, pricesOf } from '@/presentation/common/catalogue/price_text'
import { Card } from '@/presentation/frame/card/card'

import styles from './service_facts.module.css'

/** Everything there is to read about a service. */
export function ServiceFacts({ service }: { service: ServiceItem }) {
  const { name, prices, description, targetAudience, serviceProcess, appointmentInstructions } = service
  const { member, regular } = pricesOf(prices)
  return (
    <>
      <Card>
        <h1 className={styles.name}>{name}</h1>
        <div className={styles.prices}>
          {member !== null && <PriceText label="会员价" amount={member} className={styles.amount} />}
          {regular !== null && (
            <PriceText label={member === null ? undefined : '原价'} amount={regular} className={styles.amount} />
          )}
        </div>
        {member !== null && <p className={styles.benefit}>已享受：会员下单折扣</p>}
        <p className={styles.text}>{description}</p>
        <h2 className={styles.audience}>适用人群</h2>
        <p className={styles.text}>{targetAudience}</p>
      </Card>
      <Card>
        <h2 className={styles.heading}>服务流程</h2>
        <p className={styles.text}>{serviceProcess}</p>
      </Card>
      <Card>
        <h2 className={styles.heading}>预约须知</h2>
        <p className={styles.text}>{appointmentInstructions}</p>
      </Card>
    </>
  )
}
