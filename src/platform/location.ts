import { browserPosition } from './browser_position'
import { MethodChannel } from './method_channel'

const settings = new MethodChannel('com.quvo.app/settings')
const channel = new MethodChannel('com.quvo.map/service')

/** While the service is off, no app gets a position. A browser tells only when it looks for one, so there this is true. */
export const isLocationServiceEnabled = async (): Promise<boolean> =>
  !settings.isServed || settings.agrees('isLocationServiceEnabled')

/** In seconds. A phone that has just left a building needs some time to find satellites. */
const SEARCH_S = 30

/**
 * The position of the device: latitude and longitude in degrees, and what else its location SDK knows. `null` when the
 * device doesn't find it.
 */
export const getCurrentLocationBySdk: () => Promise<unknown> = channel.isServed
  ? () => channel.invoke('getCurrentLocationBySdk', undefined, SEARCH_S)
  : browserPosition
