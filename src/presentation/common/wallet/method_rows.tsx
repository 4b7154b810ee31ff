import { usePage } from '@/core/navigation/page'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { keyed } from '@/core/widgets/keyed'
import { NetworkImage } from '@/core/widgets/network_image'
import { Spread } from '@/core/widgets/spread/spread'
import type { PaymentMethod } from '@/data/share/pay/pay_records'
import { Card, CardRow } from '@/presentation/frame/card/card'
import { chooseOne } from '@/presentation/frame/card/choose_one'
import { FormCard } from '@/presentation/frame/form/form_card'

import styles from './method_rows.module.css'
import { mainOf } from './wallet_cards'

interface Props {
  methods: readonly PaymentMethod[]
  mainTitle: string
  title: string
  /** The title of the sheet that asks for another main method. */
  chooseTitle: string
  onChosen: (id: number) => Promise<void>
  onOpen: (id: number) => void
}

/** The main method for paying or being paid, and the list of all methods. */
export function MethodRows({ methods, mainTitle, title, chooseTitle, onChosen, onOpen }: Props) {
  const page = usePage()
  const main = mainOf(methods)
  const choose = async () => {
    const items = methods.map(({ id, name }) => ({ value: id, label: name }))
    const chosen = await chooseOne(page, { title: chooseTitle, items, value: main?.id })
    if (chosen != null && chosen !== main?.id) await onChosen(chosen)
  }
  return (
    <>
      <Card title={mainTitle}>
        <Spread end={<BaseButton onPressed={choose}>设置</BaseButton>}>
          <span className={styles.method}><NetworkImage src={main?.iconUrl} className={styles.icon} />{main?.name}</span>
        </Spread>
      </Card>
      <FormCard title={title}>
        {keyed(methods, ({ id }) => id).map(([key, { id, name, iconUrl }]) => (
          <CardRow key={key} onTap={id === null ? undefined : () => onOpen(id)}>
            <NetworkImage src={iconUrl} className={styles.icon} />{name}
          </CardRow>
        ))}
      </FormCard>
    </>
  )
}
