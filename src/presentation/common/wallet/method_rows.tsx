import { BaseButton } from '@/core/widgets/buttons/base_button'
import { keyed } from '@/core/widgets/keyed'
import { NetworkImage } from '@/core/widgets/network_image'
import { Spread } from '@/core/widgets/spread/spread'
import type { PaymentMethod } from '@/data/share/pay/pay_records'
import { Card, CardRow } from '@/presentation/frame/card/card'
import { FormCard } from '@/presentation/frame/form/form_card'

import styles from './method_rows.module.css'
import { mainOf } from './wallet_cards'

interface Props {
  methods: readonly PaymentMethod[]
  mainTitle: string
  title: string
  /** Asks for another main one. */
  onChoose: () => Promise<void>
  onOpen: (id: number) => void
}

/** Which way by which money comes or goes is the main one, and all of them. */
export function MethodRows({ methods, mainTitle, title, onChoose, onOpen }: Props) {
  const main = mainOf(methods)
  return (
    <>
      <Card title={mainTitle}>
        <Spread end={<BaseButton onPressed={onChoose}>设置</BaseButton>}>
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
