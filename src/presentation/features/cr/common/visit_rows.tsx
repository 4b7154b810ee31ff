import { formattedYMDTime } from '@/core/utils/date_texts'
import { keyed } from '@/core/widgets/keyed'
import type { MedicalHistory } from '@/data/cr/health/cr_health_records'
import { CardRow } from '@/presentation/frame/card/card'

import styles from './visit_rows.module.css'

interface Props {
  visits: readonly MedicalHistory[]
  onOpen: (recordId: number) => void
}

/** Visits to doctors, as the rows of a card. */
export const VisitRows = ({ visits, onOpen }: Props) => keyed(visits, ({ id }) => id).map(([key, { id, title, date }]) => (
  <CardRow key={key} onTap={id === null ? undefined : () => onOpen(id)}>
    <span>{title}<small className={styles.date}>{formattedYMDTime(date)}</small></span>
  </CardRow>
))
