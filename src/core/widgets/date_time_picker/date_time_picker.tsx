import { useState } from 'react'

import { addDays, formatDate } from '@/core/utils/date_utils'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { ChinaTime } from '@/core/widgets/china_time'
import { classNames } from '@/core/widgets/class_names'

import {
  type Choice, chooseHour, chooseNear, type DateTimePickerStyle, isSameDay, offeredDays, offeredHours, offeredMinutes,
} from './date_time_choices'
import styles from './date_time_picker.module.css'
import { Wheel } from './wheel'

const titles: Record<DateTimePickerStyle, string> = {
  DATE_ONLY: '选择日期',
  TIME_ONLY: '选择时间',
  DATE_TIME: '选择日期时间',
}

export interface DateTimePickerProps {
  style: DateTimePickerStyle
  initialDateTime: Date
  minDateTime: Date
  maxDateTime: Date
  onCancel: () => void
  /** Given the day as "yyyy-MM-dd", the hour and the minute, each in two digits. */
  onConfirm: (date: string, hour: string, minute: string) => void
}

const twoDigits = (value: number) => String(value).padStart(2, '0')

function dayLabel(day: Date): string {
  const today = new Date()
  if (isSameDay(day, today)) return '今天'
  return isSameDay(day, addDays(today, 1)) ? '明天' : formatDate(day, 'MM月dd日 E')
}

/**
 * The content of a sheet in which people choose the day of a service, a time of day, or both. The caller closes the sheet.
 * What can be chosen stays as it was when the sheet opened.
 */
export function DateTimePicker({ initialDateTime, onCancel, onConfirm, ...limits }: DateTimePickerProps) {
  const [range] = useState(limits)
  const [choice, setChoice] = useState<Choice>(() => chooseNear(range, initialDateTime))
  const { day, hour, minute } = choice
  const days = offeredDays(range)
  const hours = offeredHours(range, day)
  const minutes = offeredMinutes(range, choice)
  return (
    <div className={styles.picker}>
      <header className={styles.header}>
        <TextButton onPressed={onCancel}>取消</TextButton>
        <h2 className={styles.title}>{titles[range.style]}<ChinaTime /></h2>
        <TextButton onPressed={() => onConfirm(formatDate(day, 'yyyy-MM-dd'), twoDigits(hour), twoDigits(minute))}>
          确认
        </TextButton>
      </header>
      <div className={classNames(styles.wheels, range.style === 'DATE_TIME' && styles.three)}>
        {range.style !== 'TIME_ONLY' && (
          <Wheel
            label="日期"
            items={days.map(dayLabel)}
            index={days.findIndex((offered) => offered.getTime() === day.getTime())}
            onChanged={(index) => setChoice(chooseHour(range, days[index]!))}
          />
        )}
        {range.style !== 'DATE_ONLY' && (
          <>
            <Wheel
              label="小时"
              items={hours.map((offered) => `${offered} 时`)}
              index={hours.indexOf(hour)}
              onChanged={(index) => setChoice(chooseHour(range, day, hours[index]))}
            />
            <Wheel
              label="分钟"
              items={minutes.map((offered) => `${twoDigits(offered)} 分`)}
              index={minutes.indexOf(minute)}
              onChanged={(index) => setChoice({ ...choice, minute: minutes[index]! })}
            />
          </>
        )}
      </div>
    </div>
  )
}
