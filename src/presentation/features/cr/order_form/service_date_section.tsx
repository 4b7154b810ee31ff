import { usePage } from '@/core/navigation/page'
import { useNotifier, useWatch } from '@/core/state/react'
import { ServiceType } from '@/domain/service_type'
import { Card } from '@/presentation/frame/card/card'
import { RadioRows } from '@/presentation/frame/card/choice_rows'

import { missingIn } from './missing_choice'
import { APPOINTMENT, IMMEDIATE, orderOf, periodOf, startTypeOf } from './order_body'
import { crPlaceOrderProvider } from './order_form_providers'
import { OrderSection } from './order_section'
import { endText, MomentRow, NightTip, pickMoment } from './service_times'

const startTypes = [{ value: IMMEDIATE, label: '立即服务' }, { value: APPOINTMENT, label: '预约服务' }]

/** Asks when the caregiver comes for a single visit. */
export function CrServiceDateWidget() {
  const page = usePage()
  const form = useNotifier(crPlaceOrderProvider)
  const startType = useWatch(crPlaceOrderProvider, startTypeOf)
  const { serviceStartDate: date, dailyStartTime: time } = useWatch(crPlaceOrderProvider, ({ submitRequest }) => submitRequest)
  const start = useWatch(crPlaceOrderProvider, (state) => orderOf(state).serviceStartDateTime)
  const hours = useWatch(crPlaceOrderProvider, (state) =>
    (ServiceType.fromId(state.serviceInfo?.serviceId)?.isAccompaniment ? periodOf(state)?.periodHours : null))
  const nightPrice = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo?.nightUnitPrice)
  const missing = useWatch(crPlaceOrderProvider, (state) => missingIn('serviceDate', state, null))

  const pickDate = async () => {
    const picked = await pickMoment(page, 'DATE_ONLY', date)
    if (picked) form.choose({ serviceStartDate: picked.date })
  }
  const pickTime = async () => {
    const picked = await pickMoment(page, 'TIME_ONLY', time)
    if (picked) form.choose({ dailyStartTime: picked.time })
  }
  const isAppointment = startType === APPOINTMENT
  return (
    <OrderSection
      of="serviceDate"
      title="选择服务时间"
      summary={isAppointment ? start : '立即服务'}
      isNextEnabled={!missing}
      warning={start && missing}
    >
      {() => (
        <>
          <Card>
            <RadioRows
              label="选择服务时间"
              items={startTypes}
              value={startType}
              onChanged={(serviceStartTypeId) => form.choose({ serviceStartTypeId })}
            />
          </Card>
          {isAppointment && (
            <Card>
              <MomentRow label="日期" value={date} onTap={() => void pickDate()} />
              <MomentRow label="时间" value={time} note={time && hours ? endText(time, hours) : null} onTap={() => void pickTime()} />
              <NightTip start={time} hours={hours} price={nightPrice} />
            </Card>
          )}
        </>
      )}
    </OrderSection>
  )
}
