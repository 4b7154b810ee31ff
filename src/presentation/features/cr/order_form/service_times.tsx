import type { Page } from '@/core/navigation/navigator'
import { addDays, formatDate, parseDateTime } from '@/core/utils/date_utils'
import { toMoneyString } from '@/core/utils/money'
import { addMinutes } from '@/core/utils/time_utils'
import { pickDateTime } from '@/core/widgets/date_time_picker/pick_date_time'
import { Spread } from '@/core/widgets/spread/spread'
import { CardRow } from '@/presentation/frame/card/card'
import NightIcon from '~icons/material-symbols/nightlight-outline-rounded'

import styles from './service_times.module.css'

const HOUR = 3_600_000
const MOMENT = 'yyyy-MM-dd HH:mm'

/** Asks for a date within the next year, or for a time. The picker begins at the last choice, or at this time tomorrow. */
export function pickMoment(page: Page, style: 'DATE_ONLY' | 'TIME_ONLY', chosen: string | null | undefined) {
  const now = new Date()
  const [day, time] = formatDate(addDays(now, 1), MOMENT).split(' ')
  const initial = style === 'DATE_ONLY' ? `${chosen || day} ${time}` : `${day} ${chosen || time}`
  return pickDateTime(page, {
    style,
    initialDateTime: parseDateTime(initial, MOMENT),
    minDateTime: new Date(now.getTime() + HOUR),
    maxDateTime: addDays(now, 365),
  })
}

interface MomentRowProps {
  label: string
  value: string | null | undefined
  hintText?: string
  /** A second, smaller line. */
  note?: string | null
  /** How long the service lasts, such as "3天". */
  length?: string | null | false
  /** Without this, the row only shows the value. */
  onTap?: () => void
}

export const MomentRow = ({ label, value, hintText = '请选择', note, length, onTap }: MomentRowProps) => (
  <CardRow onTap={onTap}>
    <Spread
      end={(
        <span className={styles.moment} data-hint={!value || undefined}>
          <span>
            {value || hintText}
            {note && <small>{note}</small>}
          </span>
          {length && <span className={styles.length}>{length}</span>}
        </span>
      )}
    >
      {label}
    </Spread>
  </CardRow>
)

/** The hour at which the service ends. It counts on after midnight: 26 is 02:00 on the next day. */
const endHour = (start: string, hours: number) => Number.parseInt(start, 10) + hours

/** The end and the length of a service that begins at `start`, such as "次日 02:30 - 4小时". */
export const endText = (start: string, hours: number) =>
  `${endHour(start, hours) >= 24 ? '次日 ' : ''}${addMinutes(start, hours * 60)} - ${hours}小时`

interface NightProps {
  start: string | null | undefined
  hours: number | null | undefined
  price: number | null | undefined
}

/** Tells that hours at night cost more. Services of 24 hours have a price of their own. */
export function NightTip({ start, hours, price }: NightProps) {
  if (!start || !hours || hours >= 24 || endHour(start, hours) < 22 || price === null || price === undefined) return null
  const amount = toMoneyString(price, { withSymbol: true, decimals: Number.isInteger(price) ? 0 : 2 })
  return (
    <p className={styles.tip}>
      <NightIcon aria-hidden />
      包含夜间时段 (22:00 - 次日 09:00)，每小时额外 {amount}
    </p>
  )
}
