import { type Availability, availabilityBy } from './availability'
import { MethodChannel } from './method_channel'

const channel = new MethodChannel('com.quvo.app/alipay')

export const alipayAvailability = (): Promise<Availability> => availabilityBy(channel)

/** In seconds that the app is in front. If Alipay takes longer to open, something has gone wrong. */
const OPENING_S = 60

/**
 * Opens Alipay with an order string of the server. "9000": paid, "4000": failed, "6001": cancelled. After anything else,
 * nobody knows. Alipay may also send the person back without an answer: don't wait for one then.
 */
export async function payInAlipay(order: string): Promise<string> {
  const answer = await channel.invoke('pay', order, OPENING_S).catch(() => null)
  return String((answer as { resultStatus?: unknown } | null)?.resultStatus)
}
