import type { ReactNode } from 'react'

import { useNotifier, useWatch } from '@/core/state/react'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'

import type { OrderChoices } from './cr_place_order_state'
import { crPlaceOrderProvider } from './order_form_providers'
import { OrderSection } from './order_section'
import styles from './order_section.module.css'
import type { Section } from './order_sections'

interface Props {
  of: Section
  title: string
  /** The field of the order that keeps the answer. */
  choice: keyof OrderChoices & `${string}Id`
  answers: readonly { readonly id: number; readonly label: string }[]
  note?: string
  /** Stands above the answers. */
  children?: ReactNode
}

/** A section with one question. A tap on an answer chooses it and opens the next section. */
export function ChoiceSection({ of, title, choice, answers, note, children }: Props) {
  const form = useNotifier(crPlaceOrderProvider)
  const chosen = useWatch(crPlaceOrderProvider, ({ submitRequest }) => submitRequest[choice])
  const choose = (id: number) => {
    form.choose({ [choice]: id })
    form.onUpdateStepCompleteIndex(of)
  }
  return (
    <OrderSection of={of} title={title} summary={answers.find(({ id }) => id === chosen)?.label} isOneTap>
      {() => (
        <>
          {children}
          {answers.map(({ id, label }) => (
            <BaseOutlinedButton key={id} wide onPressed={() => choose(id)}>{label}</BaseOutlinedButton>
          ))}
          {note && <p className={styles.note}>{note}</p>}
        </>
      )}
    </OrderSection>
  )
}
