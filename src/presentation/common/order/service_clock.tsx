import { useEffect, useEffectEvent, useState } from 'react'

import { formattedHHMMSS, stringToDate } from '@/core/utils/date_texts'
import { Clock } from '@/core/widgets/clock/clock'
import { DateAndTime } from '@/core/widgets/date_and_time'
import { ServiceTimingUiStatus } from '@/domain/service_type'
import { Card } from '@/presentation/frame/card/card'
import Done from '~icons/material-symbols/check-circle-outline-rounded'
import ExpandLess from '~icons/material-symbols/keyboard-arrow-down-rounded'
import ExpandMore from '~icons/material-symbols/keyboard-arrow-right'
import ClockIcon from '~icons/material-symbols/schedule-outline-rounded'

import styles from './service_clock.module.css'

/** What the servers tell both roles of the booked time. */
export interface ServiceTime {
  readonly statusCode: string | null
  readonly statusName: string | null
  readonly hours: number | null
  readonly note: string | null
  readonly serviceStartTime: string | null
  readonly serviceScheduleEndTime: string | null
  readonly serviceEndTime: string | null
}

/** How long the server needs to notice that the booked time is over, and the first pause before it is asked again. */
const ASK_AGAIN_MS = 2000
/** While the server tells nothing new, the pauses grow up to this. */
const LONGEST_PAUSE_MS = 20_000

interface Props {
  /** `null` while the server hasn't told. */
  time: ServiceTime | null
  /** Asks the server how the time stands. Never fails. */
  onAsk: () => Promise<void>
  /** Shows the server's note from the start. Without this, it is among the details while the booked time runs. */
  withNote?: boolean
}

/**
 * Calls `onAsk` from the time `askFrom` on, in ms, and again and again until `askFrom` changes. `null`: not at all. Waits
 * while the app is in the background.
 */
export function useAskRepeatedly(askFrom: number | null, onAsk: Props['onAsk']): void {
  const ask = useEffectEvent(onAsk)
  useEffect(() => {
    if (askFrom === null) return
    let pause = ASK_AGAIN_MS
    let next = Math.max(askFrom, Date.now() + pause)
    // Looks at the clock each second: one long timer would stand still while the phone sleeps.
    const timer = setInterval(() => {
      if (Date.now() < next || document.visibilityState === 'hidden') return
      next = Infinity
      pause = Math.min(pause * 2, LONGEST_PAUSE_MS)
      void ask().then(() => { next = Date.now() + pause })
    }, 1000)
    return () => clearInterval(timer)
  }, [askFrom])
}

/** Counts down to the end of the booked time, and up from there. */
export function ServiceClock({ time, onAsk, withNote }: Props) {
  const [isOpen, setIsOpen] = useState(false)
  const status = ServiceTimingUiStatus.fromId(time?.statusCode) ?? ServiceTimingUiStatus.notStarted
  const momentOf = (text: string | null | undefined) => stringToDate(text)?.getTime() ?? null
  const [until, ended] = [momentOf(time?.serviceScheduleEndTime), momentOf(time?.serviceEndTime)]
  const isPending = status === ServiceTimingUiStatus.notStarted
  const isRunning = status === ServiceTimingUiStatus.inProgress
  const isLate = status === ServiceTimingUiStatus.overtime
  const isOver = status === ServiceTimingUiStatus.finished

  useAskRepeatedly(time === null ? 0 : isRunning && until !== null ? until + ASK_AGAIN_MS : null, onAsk)

  const written = (now: number) => {
    if (until === null) return '--:--:--'
    return formattedHHMMSS(Math.max(0, isRunning ? until - now : (isOver ? ended ?? until : now) - until))
  }
  const wasLate = isOver && ended !== null && until !== null && ended > until
  return (
    <Card>
      <button type="button" className={styles.header} aria-expanded={isOpen} onClick={() => setIsOpen(!isOpen)}>
        <span className={styles.title}>服务计时</span>
        <span className={isLate ? styles.late : styles.status}>{time?.statusName || status.label}</span>
        {isOpen ? <ExpandLess aria-hidden /> : <ExpandMore aria-hidden />}
      </button>
      {(isRunning || isLate || wasLate) && (
        <p className={isRunning ? styles.time : `${styles.time} ${styles.late}`}>
          {isOver ? <Done aria-hidden /> : <ClockIcon aria-hidden />}
          {isRunning ? '距服务结束剩余  ' : '超时时长  '}
          <Clock className={styles.digits}>{written}</Clock>
        </p>
      )}
      {time?.note && !isPending && (!isRunning || isOpen || withNote) && <p className={styles.note}>{time.note}</p>}
      {isOpen && (
        <div className={styles.details}>
          <p>服务时长: {time?.hours && time.hours >= 1 ? `${time.hours}小时` : '--'}</p>
          {isPending ? time?.note && <p>{time.note}</p> : (
            <>
              <p>开始时间: <DateAndTime of={time?.serviceStartTime} missing="--" /></p>
              <p>预计结束时间: <DateAndTime of={time?.serviceScheduleEndTime} missing="--" /></p>
            </>
          )}
        </div>
      )}
    </Card>
  )
}
