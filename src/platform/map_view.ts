import type { HostCalls, Point } from './host_calls'
import { type Arguments, MethodChannel } from './method_channel'
import { painted } from './painted'

export type MapPoint = Point

/** What a map can be told, with the arguments that travel to it. */
export type MapCommands = Arguments<HostCalls['com.quvo.map/view_0']>

/** Carries one command to a map, and fails when the map does. */
export type SendToMap = <Name extends keyof MapCommands>(name: Name, argument: MapCommands[Name]) => Promise<unknown>

/** Commands one map. Nothing ever comes back from it. */
export class TencentMapController {
  readonly #send: SendToMap

  constructor(send: SendToMap) {
    this.#send = send
  }

  async setCenter({ lat, lng }: MapPoint, zoom: number | null = null): Promise<void> {
    await this.#send('setCenter', { lat, lng, zoom })
  }

  /** Every point comes into view, `padding` away from the edges. A `center` stays in the middle. */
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
 * Lays a map into an element of the page. A native host covers that with a view of its own, which follows it; a browser
 * draws the map itself. Either way the code comes with the first map.
 */
export async function openMapView(place: HTMLElement, center: MapPoint | null): Promise<MapView> {
  const start = { ...center, zoom: 15 }
  if (!views.isServed) {
    const { openBrowserMap } = await import('./map/browser_map')
    // Drawing takes a moment, in which the page around the map is to be seen already.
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
