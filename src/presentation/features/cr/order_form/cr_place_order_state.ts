import type { CrOrderSubmitRequest } from '@/data/cr/order/cr_order_form_records'
import type { CareReceiver, CrOrderInfoResponse, Hospital } from '@/data/cr/order/cr_order_info_records'

import { type Address, addressOf } from './service_address'

/** What the person has chosen and typed, in the names of the order's body. `order_body.ts` works out the rest of it. */
export type OrderChoices = Omit<CrOrderSubmitRequest, 'uuid' | 'priceRelatedInfo'>

export interface CrPlaceOrderState {
  readonly serviceInfo: CrOrderInfoResponse | null
  readonly submitRequest: OrderChoices
  /** The person on the screen, with the address for this order; they are in the order once their section is confirmed. */
  readonly selectingCr: CareReceiver | null
  readonly selectedCr: CareReceiver | null
  /** Where else this order may take place, as far as it was typed. */
  readonly editingAddress: Address
  readonly hospitalSelected: Hospital | null
  /** As much of the promotion balance as was taken; a cheaper order takes less. */
  readonly discountUsed: number
  /** Sections are numbered from 1, in the order of `sectionsOf`. This one is open. */
  readonly stepProgressIndex: number
  /** The last one that was confirmed; 0 means none. */
  readonly stepCompleteIndex: number
  /** The one that is changed although all were confirmed; 0 means none. */
  readonly currentModifyIndex: number
  /** What the price was asked for last. */
  readonly pricedOrder: CrOrderSubmitRequest | null
}

export const emptyForm: CrPlaceOrderState = {
  serviceInfo: null,
  submitRequest: {},
  selectingCr: null,
  selectedCr: null,
  editingAddress: addressOf(null),
  hospitalSelected: null,
  discountUsed: 0,
  stepProgressIndex: 1,
  stepCompleteIndex: 0,
  currentModifyIndex: 0,
  pricedOrder: null,
}
