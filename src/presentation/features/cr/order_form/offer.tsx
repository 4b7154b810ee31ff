import { usePage } from '@/core/navigation/page'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { Spread } from '@/core/widgets/spread/spread'
import { DailyOptionNoteBS } from '@/presentation/common/order/daily_option_note_sheet'
import Info from '~icons/material-symbols/info-outline-rounded'

import styles from './offer.module.css'

interface Props {
  name: string
  price: string
  /** An explanation. It opens at a tap on the info button after the name. */
  note?: string | null
}

/** Content of a row: something that can be chosen, and what it costs. */
export function Offer({ name, price, note }: Props) {
  const page = usePage()
  const explain = () => void page.showSheet((sheet) =>
    <DailyOptionNoteBS onClose={sheet.close} optionName={name} optionNote={note ?? ''} />)
  return (
    <Spread className={note ? styles.explained : undefined} end={<span className={styles.price}>{price}</span>}>
      <span className={styles.name}>
        {name}
        {note && <IconButton className={styles.info} aria-label={`${name}说明`} onPressed={explain}><Info /></IconButton>}
      </span>
    </Spread>
  )
}
