import { usePage } from '@/core/navigation/page'
import { useNotifier, useWatch } from '@/core/state/react'
import { addDays, formatDate } from '@/core/utils/date_utils'
import { pickDay } from '@/core/widgets/calendar/pick_day'
import { Card } from '@/presentation/frame/card/card'

import { orderOf } from './order_body'
import { crPlaceOrderProvider } from './order_form_providers'
import { OrderSection } from './order_section'
import { endText, MomentRow, NightTip, pickMoment } from './service_times'

const dayIn = (days: number) => formatDate(addDays(new Date(), days), 'yyyy-MM-dd')

/** Asks for the first and the last day of a service for several days, and for the time at which each day begins. */
export function CrServiceDaysWidget() {
  const page = usePage()
  const form = useNotifier(crPlaceOrderProvider)
  const nightPrice = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo?.nightUnitPrice)
  const { serviceStartDate: start, serviceEndDate: end, serviceDays: days, dailyStartTime: time, dailyHours: hours,
    serviceStartDateTime } = useWatch(crPlaceOrderProvider, orderOf)

  const pickDays = async () => {
    const last = dayIn(365)
    const first = await pickDay(page, { title: '选择开始日期', first: dayIn(0), last, initial: start ?? dayIn(1) })
    if (!first) return
    form.onUpdateServiceStartDate(first)
    const until = await pickDay(page, { title: '选择结束日期', first, last, initial: first })
    if (until) form.onUpdateServiceEndDate(until)
  }
  const pickTime = async () => {
    const picked = await pickMoment(page, 'TIME_ONLY', time)
    if (picked) form.choose({ dailyStartTime: picked.time })
  }
  return (
    <OrderSection of="serviceDays" title="选择服务时间" summary={serviceStartDateTime} isReviewable>
      {(isEditable) => (
        <Card>
          <MomentRow
            label="日期"
            value={start}
            hintText="选择开始日期"
            note={start && (end ?? '选择结束日期')}
            length={Boolean(days) && `${days}天`}
            onTap={isEditable ? () => void pickDays() : undefined}
          />
          <MomentRow
            label="时间"
            value={time}
            note={time && hours ? endText(time, hours) : null}
            onTap={isEditable ? () => void pickTime() : undefined}
          />
          <NightTip start={time} hours={hours} price={nightPrice} />
        </Card>
      )}
    </OrderSection>
  )
}
