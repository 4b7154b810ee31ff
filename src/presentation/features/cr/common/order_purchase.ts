import { stringToDate } from '@/core/utils/date_texts'
import type { CrOrderDetailResponse } from '@/data/cr/order/cr_order_detail_records'
import type { Purchase } from '@/presentation/common/payment/purchase'

/** An order that begins later than this was an appointment; everything else is for as soon as possible. */
const SOON_MS = 59 * 60_000

type Order = Pick<CrOrderDetailResponse, 'serviceName' | 'totalPrice' | 'orderTime' | 'orderScheduleStartTime'>

/** The server's total counts, whatever a form has reckoned. Nobody pays for an appointment that has passed. */
export function purchaseOf({ serviceName, totalPrice, orderTime, orderScheduleStartTime }: Order): Purchase {
  const [ordered, start] = [stringToDate(orderTime), stringToDate(orderScheduleStartTime)]
  const isMissed = ordered !== null && start !== null && +start - +ordered >= SOON_MS && +start < Date.now()
  return { name: serviceName, amount: totalPrice, obstacle: isMissed && '预约时间已过，请重新下单' }
}
