import { stringToDate } from '@/core/utils/date_texts'
import type { CrOrderDetailResponse } from '@/data/cr/order/cr_order_detail_records'
import type { Purchase } from '@/presentation/common/payment/purchase'

/** An order is an appointment if it begins at least this long after it was made. Others are for as soon as possible. */
const SOON_MS = 59 * 60_000

type Order = Pick<CrOrderDetailResponse, 'serviceName' | 'totalPrice' | 'orderTime' | 'orderScheduleStartTime'>

/** The amount is the server's total, not what the form has shown. An appointment that has passed can't be paid any more. */
export function purchaseOf({ serviceName, totalPrice, orderTime, orderScheduleStartTime }: Order): Purchase {
  const [ordered, start] = [stringToDate(orderTime), stringToDate(orderScheduleStartTime)]
  const isMissed = ordered !== null && start !== null && +start - +ordered >= SOON_MS && +start < Date.now()
  return { name: serviceName, amount: totalPrice, obstacle: isMissed && '预约时间已过，请重新下单' }
}
