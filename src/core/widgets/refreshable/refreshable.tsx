import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react'

import { TextButton } from '@/core/widgets/buttons/text_button'
import { Spinner } from '@/core/widgets/spinner'
import Refresh from '~icons/material-symbols/refresh-rounded'

import { followPulls } from './follow_pulls'
import styles from './refreshable.module.css'

interface Props {
  /** Whether it is being loaded anew. The first load is for the content to show. */
  isBusy: boolean
  onRefresh: () => void
  children: ReactNode
}

/** Fills its place and scrolls. People pull it down to load it anew. For a mouse and a screen reader there is a button. */
export function Refreshable({ isBusy, onRefresh, children }: Props) {
  const scroller = useRef<HTMLDivElement>(null)
  const sign = useRef<HTMLDivElement>(null)
  const pulled = useEffectEvent(onRefresh)
  useEffect(() => followPulls(scroller.current!, sign.current!, () => pulled()), [])
  return (
    <div className={styles.frame}>
      <div ref={sign} className={styles.sign} data-busy={isBusy || undefined}>
        <Refresh className={styles.arrow} />
        <Spinner className={styles.turning} />
      </div>
      <div ref={scroller} className={styles.scroller} aria-busy={isBusy}>
        <TextButton className={styles.refresh} onPressed={onRefresh}><Refresh aria-hidden />刷新</TextButton>
        {children}
      </div>
    </div>
  )
}
