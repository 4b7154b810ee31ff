import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { formatAddress } from '@/core/utils/address_utils'
import { addDays, formatDate } from '@/core/utils/date_utils'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { pickDay } from '@/core/widgets/calendar/pick_day'
import { pickDateTime } from '@/core/widgets/date_time_picker/pick_date_time'
import type { AddressSelectionResult } from '@/presentation/common/region/address_selection'
import { AddressBottomSheet } from '@/presentation/common/region/address_sheet'
import { AddressTextField } from '@/presentation/common/region/address_text_field'

import { Row, Sample } from './sample'

const HOUR = 3_600_000

export function PickerSamples() {
  const page = usePage()
  const [region, setRegion] = useState<AddressSelectionResult>()
  const [moment, setMoment] = useState('')
  const [days, setDays] = useState<readonly string[]>([])
  const chooseRange = async () => {
    const [today, last] = [0, 365].map((days) => formatDate(addDays(new Date(), days), 'yyyy-MM-dd')) as [string, string]
    const start = await pickDay(page, { title: '选择开始日期', first: today, last, initial: days[0] })
    const end = start && await pickDay(page, { title: '选择结束日期', first: start, last, initial: start })
    if (end) setDays([start, end])
  }
  const chooseVisit = async () => {
    const day = await pickDay(page, { title: '选择日期', first: '2000-01-01', last: '2100-01-01', initial: days[0] })
    if (day) setDays([day])
  }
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
      <Sample name="pickDay" use="A day out of many, in a calendar; two in a row make a range.">
        <Row>
          <TextButton onPressed={chooseRange}>选择开始日期</TextButton>
          <TextButton onPressed={chooseVisit}>2000 - 2100</TextButton>
          <p>{days.join(' - ')}</p>
        </Row>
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
