import { useNotifier, useWatch } from '@/core/state/react'
import { yuan } from '@/core/utils/money'
import { keyed } from '@/core/widgets/keyed'
import type { DailyServicePeriod } from '@/data/cr/order/cr_order_info_records'
import { ServiceType } from '@/domain/service_type'
import { Card } from '@/presentation/frame/card/card'
import { RadioRows, SwitchRow } from '@/presentation/frame/card/choice_rows'

import { Offer } from './offer'
import { periodOf } from './order_body'
import { crPlaceOrderProvider } from './order_form_providers'
import { OrderSection } from './order_section'
import styles from './order_section.module.css'

/** How long the service lasts each day; for a bath, its kind, of which people see only name and price. */
export function CrDailyPeriodWidget() {
  const form = useNotifier(crPlaceOrderProvider)
  const info = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo)
  const chosen = useWatch(crPlaceOrderProvider, periodOf)
  const children = useWatch(crPlaceOrderProvider, ({ submitRequest }) => submitRequest.dailyServicePeriodIds?.childrenOptionIds)

  const { isBath = false, isForDays = false, isAccompaniment = false } = ServiceType.fromId(info?.serviceId) ?? {}
  const title = isBath ? '洗澡类别' : '每日服务时长'
  const unit = isBath ? '/次' : isForDays ? '/天' : ''
  const nameOf = ({ periodName, periodHours }: DailyServicePeriod) =>
    (periodHours && !isBath ? `${periodName} (${periodHours}小时)` : periodName)
  return (
    <OrderSection of="dailyPeriod" title={title} summary={chosen && nameOf(chosen)} isReviewable={!isBath}>
      {(isEditable) => (
        <>
          <Card>
            <RadioRows
              label={title}
              value={chosen?.periodId}
              onChanged={isEditable ? (periodId) => form.onUpdateDailyPeriod(periodId) : undefined}
              items={info?.dailyServicePeriods?.map((period) => ({
                value: period.periodId,
                label: period.periodName,
                content: (
                  <Offer
                    name={nameOf(period)}
                    price={yuan(period.periodPrice) + unit}
                    note={isBath ? null : period.periodNote}
                  />
                ),
                below: !isBath && period.periodId === chosen?.periodId && (
                  <>
                    {period.periodRequireNote && <p className={styles.hint}>{period.periodRequireNote}</p>}
                    {keyed(period.requireOptions ?? [], ({ periodId }) => periodId).map(([key, { periodId: childId, periodName }]) => (
                      <SwitchRow
                        key={key}
                        checked={children?.includes(childId) ?? false}
                        onChanged={isEditable ? () => form.onUpdateDailyPeriod(period.periodId, childId) : undefined}
                      >
                        {periodName}
                      </SwitchRow>
                    ))}
                  </>
                ),
              })) ?? []}
            />
          </Card>
          {isAccompaniment && (
            <p className={styles.note}>建议您根据预估时间合理选择服务时长，超时订单服务会收取相应的超时费用</p>
          )}
        </>
      )}
    </OrderSection>
  )
}
