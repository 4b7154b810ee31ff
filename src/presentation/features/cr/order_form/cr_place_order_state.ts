import type { CrOrderSubmitRequest } from '@/data/cr/order/cr_order_form_records'
import type { CareReceiver, CrOrderInfoResponse, Hospital } from '@/data/cr/order/cr_order_info_records'

import type { Section } from './order_sections'
import type { Address } from './service_address'

/** What the person has chosen and typed, in the fields of the request. `order_body.ts` works out the rest of the request. */
export type OrderChoices = Omit<CrOrderSubmitRequest, 'uuid' | 'priceRelatedInfo'>

/** Why the person can't go on, and the section where they can change that, if there is one. */
export interface Missing {
  readonly section?: Section
  readonly sentence: string
}

export interface CrPlaceOrderState {
  readonly serviceInfo: CrOrderInfoResponse | null
  readonly submitRequest: OrderChoices
  /** The person on the screen, with the address for this order. Once their section is confirmed, they are `selectedCr`. */
  readonly selectingCr: CareReceiver | null
  readonly selectedCr: CareReceiver | null
  /** Another address for this order, while the person is typing it; `null` before that, and after they have confirmed it. */
  readonly editingAddress: Address | null
  readonly hospitalSelected: Hospital | null
  /** Texts that were typed, but not added yet: a disease, and the details for each check option, by its id. */
  readonly knownDisease: string
  readonly checkMore: Readonly<Record<number, string>>
  /** The photos whose ids are in the order's `reportIds`, in the same order. */
  readonly currentUploadFiles: readonly File[]
  /** Whether the promotion balance pays as much of the order as it can. */
  readonly usesDiscount: boolean
  /** The number of the open section. Sections are numbered from 1, in the order of `sectionsOf`. */
  readonly stepProgressIndex: number
  /** The number of the last confirmed section; 0 means none. */
  readonly stepCompleteIndex: number
  /** The number of the section that the person is changing after all were confirmed; 0 means none. */
  readonly currentModifyIndex: number
  /** Sections that were confirmed for another person, and have to be confirmed again. */
  readonly toConfirmAgain: readonly Section[]
  /** The order for which the form has last asked the price. */
  readonly pricedOrder: CrOrderSubmitRequest | null
  /** What the person was told is missing, until they change something. `times` counts up when they are told it again. */
  readonly missing: (Missing & { readonly times: number }) | null
  /** The order that this form has made; it waits for its payment. */
  readonly orderId: number | null
  /** The order was sent, but the form never got its id, so it may exist or not. */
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
  toConfirmAgain: [],
  pricedOrder: null,
  missing: null,
  orderId: null,
  mayBeOrdered: false,
}
