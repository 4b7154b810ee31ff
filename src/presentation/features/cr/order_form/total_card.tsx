import { useWatch } from '@/core/state/react'
import { keyed } from '@/core/widgets/keyed'
import { Spinner } from '@/core/widgets/spinner'
import { ServiceType } from '@/domain/service_type'
import { Card } from '@/presentation/frame/card/card'

import { OtherFee, ServiceFee } from './fee_line'
import { LoadWarning } from './load_warning'
import { crPlaceOrderProvider, feeDetailsProvider } from './order_form_providers'
import styles from './total_card.module.css'
import { useNewPrice } from './use_new_price'

/** What the order costs, line by line, as the server reckons it. */
export function CrTotalWidget() {
  const askPriceAgain = useNewPrice()
  const { data, state } = useWatch(feeDetailsProvider)
  const serviceId = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo?.serviceId)
  const unit = ServiceType.fromId(serviceId)?.feeUnit ?? '天'
  const [service, ...others] = data?.details ?? []
  return (
    <Card title="费用明细">
      <LoadWarning of={feeDetailsProvider} onRetry={askPriceAgain}>费用加载失败</LoadWarning>
      {state === 'loading' && !data && <Spinner className={styles.spinner} />}
      {state !== 'error' && (
        <div className={styles.fees} aria-busy={state === 'loading'}>
          {service && <ServiceFee line={service} />}
          {keyed(others, ({ name }) => name).map(([key, line]) => <OtherFee key={key} line={line} unit={unit} />)}
        </div>
      )}
    </Card>
  )
}
