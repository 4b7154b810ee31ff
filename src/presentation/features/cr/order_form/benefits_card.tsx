import { useNotifier, useWatch } from '@/core/state/react'
import { BenefitType } from '@/domain/membership'
import { ServiceType } from '@/domain/service_type'
import { BenefitCard } from '@/presentation/features/cr/common/benefit_card'
import { SwitchRow } from '@/presentation/frame/card/choice_rows'

import type { CrPlaceOrderState } from './cr_place_order_state'
import { crPlaceOrderProvider } from './order_form_providers'

/** How often a membership still gives this service for free; `null` for services that are never free. */
function benefitOf({ serviceInfo: info }: CrPlaceOrderState) {
  const type = ServiceType.fromId(info?.serviceId)?.benefit
  if (!info || !type) return null
  return { type, remaining: type === BenefitType.homeVisitCheckup ? info.homeVisitRemaining : info.checkupAccompanyRemaining }
}

/** The free visits that a membership has left. A check-up at home always uses one; for an accompaniment, people choose. */
export function CrBenefitsWidget() {
  const form = useNotifier(crPlaceOrderProvider)
  const benefit = useWatch(crPlaceOrderProvider, benefitOf)
  const membership = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo?.membership)
  const isUsed = useWatch(crPlaceOrderProvider, ({ submitRequest }) => submitRequest.checkupAccompanyUsed) ?? false
  const isOrdered = useWatch(crPlaceOrderProvider, ({ orderId }) => orderId !== null)
  if (!benefit?.remaining) return null
  const offer = `可用免费${benefit.type.label}（剩余${benefit.remaining}次）`
  return (
    <BenefitCard title={`${membership}福利`}>
      {benefit.type === BenefitType.homeVisitCheckup ? <p>{offer}</p> : (
        <SwitchRow checked={isUsed} onChanged={isOrdered ? undefined : (isUsed) => form.onUpdateCheckupAccompany(isUsed)}>
          {offer}
        </SwitchRow>
      )}
    </BenefitCard>
  )
}
