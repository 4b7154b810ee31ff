/** One line in somebody's bills. What its amount is made of, is worked out from what it was for. */
export interface Bill {
  uuid: string
  service_name: string
  /** By which the list can be narrowed. */
  service_type?: number | null
  time: string
  /** 1 brings money, 2 costs it. */
  type: 1 | 2
  order_id: number
  amount: number
  order_type: string
  /** For what is no order. */
  payment_id?: number
  /** 1 waits for the office to look at it, 2 is reviewed. */
  approval_state?: number
}
