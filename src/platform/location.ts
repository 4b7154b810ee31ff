import { deviceState } from './device'
import { MethodChannel } from './method_channel'
import { permissionStatus } from './permissions'

const service = deviceState('location.service', '定位服务', { on: '已开启', off: '已关闭' })
const channel = new MethodChannel('com.quvo.map/service')

/** Switched off, it finds no position for any app. */
export async function isLocationServiceEnabled(): Promise<boolean> {
  return service.get() === 'on'
}

/**
 * Where the device is, as its location SDK tells it: a latitude and a longitude in degrees, and what else it knows.
 * `null` when it finds nothing. In a browser the device is where the sandbox says.
 */
export async function getCurrentLocationBySdk(): Promise<unknown> {
  if (window.nativeHost) return channel.invoke('getCurrentLocationBySdk')
  if (service.get() === 'off' || await permissionStatus('location') !== 'granted') return null
  const answer = await fetch('/sandbox/position')
  return answer.json()
}
