import type { HostCalls, Point } from './host_calls'
import { type Arguments, MethodChannel } from './method_channel'
import { painted } from './painted'

export type MapPoint = Point

/** The commands that a map understands, each with its argument. */
export type MapCommands = Arguments<HostCalls['com.quvo.map/view_0']>

/** Sends one command to a map. Fails when the map does. */
export type SendToMap = <Name extends keyof MapCommands>(name: Name, argument: MapCommands[Name]) => Promise<unknown>

/** Sends commands to one map. The map tells nothing back. */
export class TencentMapController {
  readonly #send: SendToMap

  constructor(send: SendToMap) {
    this.#send = send
  }

  async setCenter({ lat, lng }: MapPoint, zoom: number | null = null): Promise<void> {
    await this.#send('setCenter', { lat, lng, zoom })
  }

  /** Shows all points, at least `padding` CSS pixels away from the edges. If there is a `center`, it is in the middle. */
  async fitBounds(points: readonly MapPoint[], padding: number, center: MapPoint | null = null): Promise<void> {
    await this.#send('fitBounds', { points, centerLat: center?.lat ?? null, centerLng: center?.lng ?? null, padding })
  }

  async addMarker({ lat, lng }: MapPoint, title: string, iconPath: string, snippet: string | null = null): Promise<void> {
    await this.#send('addMarker', { lat, lng, title, snippet, iconPath, iconData: null })
  }

  async clearMarkers(): Promise<void> {
    await this.#send('clearMarkers', undefined)
  }

  async drawPolyline(points: readonly MapPoint[], color: number, isDotted: boolean | null = null): Promise<void> {
    await this.#send('drawPolyline', { points, color, width: 8, isDotted })
  }

  async clearPolylines(): Promise<void> {
    await this.#send('clearPolylines', undefined)
  }
}

export interface MapView {
  readonly controller: TencentMapController
  close(): void
}

const views = new MethodChannel('com.quvo.map/view')
let lastId = 0

/**
 * Puts a map into an element of the page. A host covers that element with a map of its own, and moves it with the element.
 * Without a host, the app draws the map. The code for either loads with the first map.
 */
export async function openMapView(place: HTMLElement, center: MapPoint | null): Promise<MapView> {
  // The centre may be a marker, which has more than its place.
  const start = { ...center && { lat: center.lat, lng: center.lng }, zoom: 15 }
  if (!views.isServed) {
    const { openBrowserMap } = await import('./map/browser_map')
    // Drawing the map takes a moment. The page around it must show before.
    await painted()
    const { send, close } = openBrowserMap(place, start)
    return { controller: new TencentMapController(send), close }
  }
  const { followPlace } = await import('./map_place')
  const id = ++lastId
  await views.invoke('create', { id, ...start })
  const unfollow = followPlace(place, (seat) => void views.invoke('place', { id, ...seat }).catch(() => {}))
  const channel = new MethodChannel(`com.quvo.map/view_${id}`)
  return {
    controller: new TencentMapController((name, argument) => channel.invoke(name, argument)),
    close() {
      unfollow()
      views.invoke('dispose', { id }).catch(() => {})
    },
  }
}
