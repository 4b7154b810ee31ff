import { browserPosition } from './browser_position'
import { MethodChannel } from './method_channel'

const settings = new MethodChannel('com.quvo.app/settings')
const channel = new MethodChannel('com.quvo.map/service')

/** Switched off, it finds no position for any app. A browser tells only when it looks for one. */
export const isLocationServiceEnabled = async (): Promise<boolean> =>
  !settings.isServed || settings.agrees('isLocationServiceEnabled')

/** A phone that has just left a building looks for satellites. */
const SEARCH_S = 30

/**
 * Where the device is, as its location SDK tells it: a latitude and a longitude in degrees, and what else it knows.
 * `null` when it finds nothing.
 */
export const getCurrentLocationBySdk: () => Promise<unknown> = channel.isServed
  ? () => channel.invoke('getCurrentLocationBySdk', undefined, SEARCH_S)
  : browserPosition
