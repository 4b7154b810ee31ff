import type { ReactNode } from 'react'

import { usePage } from '@/core/navigation/page'
import { yuan } from '@/core/utils/money'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { Labels } from '@/core/widgets/chips/chips'
import { keyed } from '@/core/widgets/keyed'
import { Spread } from '@/core/widgets/spread/spread'
import type { FeeInfo, OptionInfo } from '@/data/share/order/order_records'
import { SwitchRow } from '@/presentation/frame/card/choice_rows'
import Info from '~icons/material-symbols/info-outline-rounded'

import { DailyOptionNoteBS } from './daily_option_note_sheet'
import styles from './order_lines.module.css'

interface LineProps {
  /** Includes the blanks that separate it from the value. */
  label?: string
  children: string | number | null | undefined
}

/** One fact of an order, such as "医院 : 鼓楼医院". */
export const Line = ({ label, children }: LineProps) =>
  <p className={styles.line}>{label && <span className={styles.label}>{label}</span>}<span className={styles.value}>{children}</span></p>

export type FactProps = LineProps & { label: string }

/** A fact that isn't known has no line. */
export const Fact = ({ label, children }: FactProps) =>
  (children === null || children === undefined || children === '' ? null : <Line label={label}>{children}</Line>)

/** Lines with their values at the right edge, whatever blanks the labels include. */
export const Columns = ({ children }: { children: ReactNode }) => <div className={styles.columns}>{children}</div>

/** Fees that the caregiver has asked for. The server writes some of the amounts as negative. */
export const FeeLines = ({ fees }: { fees: readonly FeeInfo[] }) =>
  keyed(fees, ({ feeName }) => feeName ?? '').map(([key, { feeName, feeAmount }]) => (
    <p key={key} className={styles.line}>
      <Spread end={yuan(Math.abs(feeAmount ?? 0))}>{feeName}</Spread>
    </p>
  ))

/** What the person cared for needs each day. `inFull` adds what was chosen or written for each need. */
export function DailyOptions({ options, inFull }: { options: readonly OptionInfo[]; inFull?: boolean }) {
  const page = usePage()
  const explain = (name: string, note: string) =>
    void page.showSheet((sheet) => <DailyOptionNoteBS optionName={name} optionNote={note} onClose={() => sheet.close()} />)
  return keyed(options, ({ optionName }) => optionName ?? '').map(([key, { optionName, optionNote, optionStatus, extraInfos }]) => (
    <div key={key}>
      <div className={styles.option}>
        <span aria-hidden>{optionName}</span>
        {optionNote && (
          <IconButton aria-label={`${optionName ?? ''}说明`} onPressed={() => explain(optionName ?? '', optionNote)}><Info /></IconButton>
        )}
        <input type="checkbox" aria-label={optionName ?? ''} checked={optionStatus} disabled />
      </div>
      {inFull && extraInfos && extraInfos.length > 0 && <Labels label={optionName ?? ''} texts={extraInfos} />}
    </div>
  ))
}

interface HealthProps {
  diseases: readonly string[] | null
  options: readonly OptionInfo[] | null
}

/** What a caregiver should know beforehand about the health of the person cared for. */
export const HealthLines = ({ diseases, options }: HealthProps) => (
  <>
    {diseases && diseases.length > 0 && (
      <div className={styles.diseases}>
        <h3 className={styles.heading}>已知疾病</h3>
        <Labels label="已知疾病" texts={diseases} />
      </div>
    )}
    {keyed(options ?? [], ({ optionName }) => optionName ?? '').map(([key, { optionName, optionStatus, extraInfos, optionNote }]) => (
      <div key={key} className={styles.question}>
        <SwitchRow checked={optionStatus}>{optionName}</SwitchRow>
        {extraInfos && extraInfos.length > 0 && <Labels label={optionName ?? ''} texts={extraInfos} />}
        {optionNote && <p className={styles.note}>{optionNote}</p>}
      </div>
    ))}
  </>
)
