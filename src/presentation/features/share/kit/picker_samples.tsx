import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { formatAddress } from '@/core/utils/address_utils'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { pickDateTime } from '@/core/widgets/date_time_picker/pick_date_time'
import { AddressBottomSheet } from '@/presentation/common/region/address_bottom_sheet'
import type { AddressSelectionResult } from '@/presentation/common/region/address_selection'
import { AddressTextField } from '@/presentation/common/region/address_text_field'

import { Row, Sample } from './sample'

const HOUR = 3_600_000

export function PickerSamples() {
  const page = usePage()
  const [region, setRegion] = useState<AddressSelectionResult>()
  const [moment, setMoment] = useState('')
  const chooseRegion = async () => {
    const answer = await AddressBottomSheet.show(page, region)
    if (answer) setRegion(answer)
  }
  return (
    <>
      <Sample
        name="AddressTextField, AddressBottomSheet"
        use="Province, city and district of an address. The field shows what the sheet answered."
      >
        <AddressTextField value={formatAddress(region)} hintText="请选择省/市/区" onTap={() => void chooseRegion()} />
        <AddressTextField value="" errorText="请选择完整的地址信息" onTap={() => void chooseRegion()} />
      </Sample>
      <Sample name="pickDateTime" use="A sheet that asks for the day of a service, a time of day, or both.">
        <Row>
          {(['DATE_ONLY', 'TIME_ONLY', 'DATE_TIME'] as const).map((style) => (
            <TextButton
              key={style}
              onPressed={async () => {
                const picked = await pickDateTime(page, {
                  style,
                  initialDateTime: new Date(Date.now() + 24 * HOUR),
                  minDateTime: new Date(Date.now() + HOUR),
                  maxDateTime: new Date(Date.now() + 365 * 24 * HOUR),
                })
                if (picked) setMoment(`${picked.date} ${picked.time}`)
              }}
            >
              {style}
            </TextButton>
          ))}
          <p>{moment}</p>
        </Row>
      </Sample>
    </>
  )
}
