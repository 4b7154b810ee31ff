/** One line in a person's bills. The parts of the amount aren't kept: they are worked out from the order. */
export interface Bill {
  uuid: string
  service_name: string
  /** The app can filter the list of bills by it. */
  service_type?: number | null
  time: string
  /** 1: the person got this money. 2: the person paid it. */
  type: 1 | 2
  order_id: number
  amount: number
  order_type: string
  /** How a membership or a recharge was paid. An order keeps that itself. */
  payment_id?: number
  /** 1 waits for the office to look at it, 2 is reviewed. */
  approval_state?: number
}
