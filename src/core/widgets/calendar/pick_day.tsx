import { useState } from 'react'

import type { Page } from '@/core/navigation/navigator'
import { formatDate, parseDateTime } from '@/core/utils/date_utils'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { ChinaTime } from '@/core/widgets/china_time'
import { DialogSurface } from '@/core/widgets/dialogs/dialog_surface'
import ArrowDropDown from '~icons/material-symbols/arrow-drop-down-rounded'
import ChevronLeft from '~icons/material-symbols/chevron-left-rounded'
import ChevronRight from '~icons/material-symbols/chevron-right-rounded'

import { addMonths, daysOf, dayWithin, monthOf, weekdayOf } from './months'
import styles from './pick_day.module.css'

/** Days are texts of the form "yyyy-MM-dd". */
interface Wanted {
  /** What the day is for. */
  title: string
  first: string
  last: string
  /** The day that is chosen at first, today if not given. If the calendar doesn't have it, the nearest one is chosen. */
  initial?: string | null
}

/** Asks for a day in a calendar. */
export const pickDay = (page: Page, wanted: Wanted): Promise<string | undefined> =>
  page.showDialog<string>((dialog) => <Calendar {...wanted} onCancel={() => dialog.close()} onConfirm={dialog.close} />)

interface Props extends Wanted {
  onCancel: () => void
  onConfirm: (day: string) => void
}

const written = (day: string, pattern: string) => formatDate(parseDateTime(day, 'yyyy-MM-dd'), pattern)

function Calendar({ title, first, last, initial, onCancel, onConfirm }: Props) {
  const [today] = useState(() => formatDate(new Date(), 'yyyy-MM-dd'))
  const [chosen, choose] = useState(dayWithin(initial || today, first, last))
  const [month, setMonth] = useState(monthOf(chosen))
  const [showsYears, setShowsYears] = useState(false)
  const [before, after] = [addMonths(month, -1), addMonths(month, 1)]

  const chooseYear = (year: number) => {
    setMonth(monthOf(dayWithin(`${year}${month.slice(4)}-01`, first, last)))
    setShowsYears(false)
  }
  return (
    <DialogSurface className={styles.calendar}>
      <h2 className={styles.title}>{title}<ChinaTime /></h2>
      <p className={styles.chosen}>{written(chosen, 'yyyy年MM月dd日 E')}</p>
      <div className={styles.turning}>
        <TextButton className={styles.month} onPressed={() => setShowsYears(!showsYears)}>
          {written(`${month}-01`, 'yyyy年MM月')}<ArrowDropDown aria-label="选择年份" />
        </TextButton>
        <IconButton aria-label="上个月" enabled={before >= monthOf(first)} onPressed={() => setMonth(before)}><ChevronLeft /></IconButton>
        <IconButton aria-label="下个月" enabled={after <= monthOf(last)} onPressed={() => setMonth(after)}><ChevronRight /></IconButton>
      </div>
      {showsYears ? <Years first={first} last={last} chosen={Number(month.slice(0, 4))} onChosen={chooseYear} /> : (
        <div className={styles.days}>
          {[...'日一二三四五六'].map((weekday) => <span key={weekday} className={styles.weekday} aria-hidden>{weekday}</span>)}
          {daysOf(month).map((day, index) => (
            <button
              key={day}
              type="button"
              className={styles.choice}
              style={index ? undefined : { gridColumnStart: weekdayOf(day) + 1 }}
              aria-label={written(day, 'MM月dd日 E')}
              aria-pressed={day === chosen}
              aria-current={day === today ? 'date' : undefined}
              disabled={day < first || day > last}
              onClick={() => choose(day)}
            >
              {index + 1}
            </button>
          ))}
        </div>
      )}
      <div className={styles.answers}>
        <BaseOutlinedButton onPressed={onCancel}>取消</BaseOutlinedButton>
        <BaseButton onPressed={() => onConfirm(chosen)}>确定</BaseButton>
      </div>
    </DialogSurface>
  )
}

interface YearsProps extends Pick<Wanted, 'first' | 'last'> {
  chosen: number
  onChosen: (year: number) => void
}

function Years({ first, last, chosen, onChosen }: YearsProps) {
  const [from, to] = [first, last].map((day) => Number(day.slice(0, 4))) as [number, number]
  return (
    <div className={styles.years} ref={showChosen}>
      {Array.from({ length: to - from + 1 }, (_, index) => from + index).map((year) => (
        <button key={year} type="button" className={styles.choice} aria-pressed={year === chosen} onClick={() => onChosen(year)}>
          {year}
        </button>
      ))}
    </div>
  )
}

function showChosen(years: HTMLElement | null): void {
  const year = years?.querySelector<HTMLElement>('[aria-pressed=true]')
  if (year) years!.scrollTo({ top: year.offsetTop - years!.clientHeight / 2 })
}
