import { useNotifier, useWatch } from '@/core/state/react'
import { keyed } from '@/core/widgets/keyed'
import { Spinner } from '@/core/widgets/spinner'
import { ServiceType } from '@/domain/service_type'
import { Card } from '@/presentation/frame/card/card'

import { OtherFee, ServiceFee } from './fee_line'
import { LoadWarning } from './load_warning'
import { crPlaceOrderProvider, feeDetailsProvider, orderInfoProvider } from './order_form_providers'
import styles from './total_card.module.css'

/** What the order costs, line by line, as the server reckons it. */
export function CrTotalWidget() {
  const info = useNotifier(orderInfoProvider)
  const { data, state } = useWatch(feeDetailsProvider)
  const serviceId = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo?.serviceId)
  const unit = serviceId === ServiceType.accompanyMedical.id ? '次' : '天'
  const [service, ...others] = data?.details ?? []
  return (
    <Card title="费用明细">
      {/* A refusal may come from something that is no longer offered: the price follows what is. */}
      <LoadWarning of={feeDetailsProvider} onRetry={() => info.load()}>费用加载失败</LoadWarning>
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
