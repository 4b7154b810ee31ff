import { Fragment, type ReactNode } from 'react'

import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { Labels } from '@/core/widgets/chips/chips'
import { keyed } from '@/core/widgets/keyed'
import { Spread } from '@/core/widgets/spread/spread'
import type { BillRecord } from '@/data/share/pay/bill_records'
import type { PaymentMethod } from '@/data/share/pay/pay_records'
import { Card, CardWarning, Head } from '@/presentation/frame/card/card'
import Add from '~icons/material-symbols/add-rounded'
import Star from '~icons/material-symbols/star-rounded'

import styles from './wallet_cards.module.css'

/** The method that is used unless the person chooses another one. */
export const mainOf = (methods: readonly PaymentMethod[]): PaymentMethod | undefined =>
  methods.find((method) => method.default) ?? methods[0]

interface MethodsProps {
  title: string
  methods: readonly PaymentMethod[]
  onChange: () => void
  onAdd: () => void
  /** The texts for a person without a method: what is missing, what it is for, and the button that adds one. */
  none: readonly [missing: string, purpose: string, add: string]
}

const namesOf = (methods: readonly PaymentMethod[]) => methods.map(({ name }) => name ?? '')

/** The methods for paying or being paid, the main one first. */
export function MethodsCard({ title, methods, onChange, onAdd, none: [missing, purpose, addFirst] }: MethodsProps) {
  const main = mainOf(methods)
  const others = methods.filter((method) => method !== main)
  if (!main) {
    return (
      <Card title={title} actions={<BaseButton onPressed={onAdd}>{addFirst}</BaseButton>}>
        <CardWarning>{missing}</CardWarning>
        <p>{purpose}</p>
      </Card>
    )
  }
  return (
    <Card
      title={title}
      actions={(
        <>
          <BaseOutlinedButton onPressed={onChange}>修改</BaseOutlinedButton>
          <BaseButton onPressed={onAdd}><Add aria-hidden />添加</BaseButton>
        </>
      )}
    >
      <Spread end={<Star className={styles.star} aria-hidden />}><Labels label={`主要${title}`} texts={namesOf([main])} /></Spread>
      <p className={styles.note}>主要付款方式会作为您提现的默认付款方式</p>
      {others.length > 0 && <Labels label={`其他${title}`} texts={namesOf(others)} />}
    </Card>
  )
}

interface BillsProps {
  bills: readonly BillRecord[]
  /** What the card says if there are no bills. */
  none: string
  /** The text of the button that leads to all bills; `false` for no button. */
  all: string | false
  onAll: () => void
  children: (bill: BillRecord) => ReactNode
}

export const RecentBills = ({ bills, none, all, onAll, children }: BillsProps) => (
  <section className={styles.bills}>
    <Head title="最近账单">{all && <TextButton onPressed={onAll}>{all}</TextButton>}</Head>
    <Card>
      {bills.length === 0 && <p className={styles.none}>{none}</p>}
      {keyed(bills, ({ id }) => id).map(([key, bill]) => <Fragment key={key}>{children(bill)}</Fragment>)}
    </Card>
  </section>
)
