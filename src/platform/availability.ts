import type { MethodChannel } from './method_channel'

/** Whether Alipay or WeChat can be used. `appOnly`: only in the Android app, not in this browser. */
export type Availability = 'installed' | 'missing' | 'appOnly'

export async function availabilityBy(
  channel: MethodChannel<'com.quvo.app/alipay' | 'com.quvo.app/wechat'>,
): Promise<Availability> {
  if (!channel.isServed) return 'appOnly'
  return await channel.agrees('isInstalled') ? 'installed' : 'missing'
}
