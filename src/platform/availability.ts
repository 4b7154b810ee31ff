import type { MethodChannel } from './method_channel'

/** Whether another app is there to work with. `appOnly`: it would be, for the Android app. */
export type Availability = 'installed' | 'missing' | 'appOnly'

export async function availabilityBy(
  channel: MethodChannel<'com.quvo.app/alipay' | 'com.quvo.app/wechat'>,
): Promise<Availability> {
  if (!channel.isServed) return 'appOnly'
  return await channel.agrees('isInstalled') ? 'installed' : 'missing'
}
