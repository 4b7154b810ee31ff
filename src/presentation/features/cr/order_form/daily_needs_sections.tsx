import { useNotifier, useWatch } from '@/core/state/react'
import { yuan } from '@/core/utils/money'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { Card } from '@/presentation/frame/card/card'

import { Extras } from './extras'
import { crPlaceOrderProvider } from './order_form_providers'
import { OrderSection } from './order_section'
import styles from './order_section.module.css'

const priceOf = (price: number) => (price ? `+${yuan(price)}/天` : '免费')

/** What the person needs help with each day. */
export function CrDailyCareWidget() {
  const form = useNotifier(crPlaceOrderProvider)
  const options = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo?.dailyCareOptions)
  const others = useWatch(crPlaceOrderProvider, ({ submitRequest }) => submitRequest.extraCareInfo)
  return (
    <OrderSection of="dailyCare" title="日常照护需求" summary="完成" isReviewable>
      {(isEditable) => (
        <Card>
          <Extras
            choice="dailyCareOptionIds"
            offers={options?.map(({ careId, careName, carePrice, careNote }) =>
              ({ id: careId, name: careName, price: priceOf(carePrice), note: careNote })) ?? []}
            isEditable={isEditable}
          />
          {isEditable && (
            <BaseTextField
              labelText="其它需求"
              value={others ?? ''}
              onChanged={(extraCareInfo) => form.choose({ extraCareInfo })}
            />
          )}
        </Card>
      )}
    </OrderSection>
  )
}

/** What the person would like to do with the caregiver. */
export function CrDailyActivityWidget() {
  const options = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo?.dailyActivityOptions) ?? []
  return (
    <OrderSection of="dailyActivity" title="日常活动需求" summary="完成" isReviewable>
      {(isEditable) => (options.length === 0 ? <p className={styles.note}>该服务暂无可选的日常活动</p> : (
        <Card>
          <Extras
            choice="dailyActivityOptionIds"
            offers={options.map(({ activityId, activityName, activityPrice, activityNote }) =>
              ({ id: activityId, name: activityName, price: priceOf(activityPrice), note: activityNote }))}
            isEditable={isEditable}
          />
        </Card>
      ))}
    </OrderSection>
  )
}
