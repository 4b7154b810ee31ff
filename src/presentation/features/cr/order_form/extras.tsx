import { useNotifier, useWatch } from '@/core/state/react'
import { keyed } from '@/core/widgets/keyed'
import { CheckRow } from '@/presentation/frame/card/choice_rows'

import { Offer } from './offer'
import { crPlaceOrderProvider } from './order_form_providers'

interface Props {
  /** The field of the order that keeps the ids of the chosen options. */
  choice: 'ancillaryOptionIds' | 'dailyCareOptionIds' | 'dailyActivityOptionIds'
  offers: readonly { readonly id: number; readonly name: string; readonly price: string; readonly note?: string }[]
  isEditable: boolean
}

/** Rows of a card with options that can be booked with the service, any number of them. */
export function Extras({ choice, offers, isEditable }: Props) {
  const form = useNotifier(crPlaceOrderProvider)
  const chosen = useWatch(crPlaceOrderProvider, ({ submitRequest }) => submitRequest[choice])
  return keyed(offers, ({ id }) => id).map(([key, { id, name, price, note }]) => (
    <CheckRow
      key={key}
      aria-label={`${name} ${price}`}
      checked={chosen?.includes(id) ?? false}
      onChanged={isEditable ? () => form.toggle(choice, id) : undefined}
    >
      <Offer name={name} price={price} note={note} />
    </CheckRow>
  ))
}
