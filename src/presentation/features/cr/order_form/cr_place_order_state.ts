import type { CrOrderSubmitRequest } from '@/data/cr/order/cr_order_form_records'
import type { CareReceiver, CrOrderInfoResponse, Hospital } from '@/data/cr/order/cr_order_info_records'

import type { Section } from './order_sections'
import type { Address } from './service_address'

/** What the person has chosen and typed, in the names of the order's body. `order_body.ts` works out the rest of it. */
export type OrderChoices = Omit<CrOrderSubmitRequest, 'uuid' | 'priceRelatedInfo'>

/** Why it can't go on, and where to go for it, if there is something to do. */
export interface Missing {
  readonly section?: Section
  readonly sentence: string
}

export interface CrPlaceOrderState {
  readonly serviceInfo: CrOrderInfoResponse | null
  readonly submitRequest: OrderChoices
  /** The person on the screen, with the address for this order; they are in the order once their section is confirmed. */
  readonly selectingCr: CareReceiver | null
  readonly selectedCr: CareReceiver | null
  /** Where else this order may take place, as far as it was typed; `null` before that, and once it was confirmed. */
  readonly editingAddress: Address | null
  readonly hospitalSelected: Hospital | null
  /** As they were typed, until they join the others; those for check options by their ids. */
  readonly knownDisease: string
  readonly checkMore: Readonly<Record<number, string>>
  /** The photos behind the order's `reportIds`. */
  readonly currentUploadFiles: readonly File[]
  /** As much of the promotion balance is taken as the order costs. */
  readonly usesDiscount: boolean
  /** Sections are numbered from 1, in the order of `sectionsOf`. This one is open. */
  readonly stepProgressIndex: number
  /** The last one that was confirmed; 0 means none. */
  readonly stepCompleteIndex: number
  /** The one that is changed although all were confirmed; 0 means none. */
  readonly currentModifyIndex: number
  /** Confirmed for somebody else, and shown again. */
  readonly doubtful: readonly Section[]
  /** What the price was asked for last. */
  readonly pricedOrder: CrOrderSubmitRequest | null
  /** What the person was told last, until they change something; `times` tells the same words apart. */
  readonly missing: (Missing & { readonly times: number }) | null
  /** The order that this form has made; it waits for its payment. */
  readonly orderId: number | null
  /** The answer got lost, so nobody here knows whether there is an order. */
  readonly mayBeOrdered: boolean
}

export const emptyForm: CrPlaceOrderState = {
  serviceInfo: null,
  submitRequest: {},
  selectingCr: null,
  selectedCr: null,
  editingAddress: null,
  hospitalSelected: null,
  knownDisease: '',
  checkMore: {},
  currentUploadFiles: [],
  usesDiscount: false,
  stepProgressIndex: 1,
  stepCompleteIndex: 0,
  currentModifyIndex: 0,
  doubtful: [],
  pricedOrder: null,
  missing: null,
  orderId: null,
  mayBeOrdered: false,
}
