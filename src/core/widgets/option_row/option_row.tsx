import type { ReactNode } from 'react'

import Check from '~icons/material-symbols/check-rounded'
import ChevronRight from '~icons/material-symbols/chevron-right-rounded'

import styles from './option_row.module.css'

interface Props {
  children: ReactNode
  isChosen?: boolean
  /** More choices follow behind this one. */
  leadsOn?: boolean
  onTap: () => void
}

/** One of the answers that a sheet offers; it reaches from edge to edge. */
export function OptionRow({ children, isChosen, leadsOn, onTap }: Props) {
  return (
    <button type="button" className={styles.row} aria-current={isChosen || undefined} onClick={onTap}>
      {children}
      {leadsOn ? <ChevronRight aria-hidden /> : isChosen && <Check aria-hidden />}
    </button>
  )
}
