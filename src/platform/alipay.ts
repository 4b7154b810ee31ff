import { type Availability, availabilityBy } from './availability'
import { MethodChannel } from './method_channel'

const channel = new MethodChannel('com.quvo.app/alipay')

export const alipayAvailability = (): Promise<Availability> => availabilityBy(channel)

/** Alipay opens soon; what takes longer with the app in front has gone wrong. */
const OPENING_S = 60

/**
 * Opens Alipay with an order string of the server. "9000": paid, "4000": failed, "6001": cancelled, else nobody knows. It never answers whom
 * it sends back without a result.
 */
export async function payInAlipay(order: string): Promise<string> {
  const answer = await channel.invoke('pay', order, OPENING_S).catch(() => null)
  return String((answer as { resultStatus?: unknown } | null)?.resultStatus)
}
