import { useWatch } from '@/core/state/react'
import type { Hospital } from '@/data/cr/order/cr_order_info_records'
import { HospitalField } from '@/presentation/common/order/hospital_field'
import { Card } from '@/presentation/frame/card/card'

import { crPlaceOrderProvider } from './order_form_providers'

interface Props {
  recent?: Hospital | null
  onChosen: (hospital: Hospital | null) => void
}

/** Asks for the hospital of this order. The search begins near the person on the screen. */
export function ServiceHospital(props: Props) {
  const hospital = useWatch(crPlaceOrderProvider, ({ hospitalSelected }) => hospitalSelected)
  const person = useWatch(crPlaceOrderProvider, ({ selectingCr }) => selectingCr)
  return (
    <Card>
      <HospitalField
        {...props}
        hospital={hospital}
        place={{ provinceName: person?.crProvinceName, cityName: person?.crCityName }}
      />
    </Card>
  )
}
