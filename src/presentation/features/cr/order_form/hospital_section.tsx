import { useNotifier, useWatch } from '@/core/state/react'
import type { Hospital } from '@/data/cr/order/cr_order_info_records'

import { crPlaceOrderProvider } from './order_form_providers'
import { OrderSection } from './order_section'
import { ServiceHospital } from './service_hospital'

/** The hospital to go to. Choosing one opens the next section. */
export function CrHospitalWidget() {
  const form = useNotifier(crPlaceOrderProvider)
  const hospital = useWatch(crPlaceOrderProvider, ({ hospitalSelected }) => hospitalSelected)
  const recent = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo?.recentUsedHospitals)
  const choose = (chosen: Hospital | null) => {
    form.onUpdateHospital(chosen)
    if (chosen) form.onUpdateStepCompleteIndex('hospital')
  }
  return (
    <OrderSection of="hospital" title="选择医院" summary={hospital?.hospitalName} isOneTap>
      {() => <ServiceHospital recent={recent} onChosen={choose} />}
    </OrderSection>
  )
}
