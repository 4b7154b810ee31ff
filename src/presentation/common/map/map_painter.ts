import { nameOf, QLogger } from '@/core/services/q_logger'
import { same } from '@/core/utils/same'
import type { MapPoint, TencentMapController } from '@/platform/map_view'

export interface MapMarker extends MapPoint {
  readonly icon: 'hospital' | 'location' | 'location_task' | 'normal' | 'super_urgent' | 'urgent'
  readonly title: string
  /** A few words or a price, to be read without a tap. */
  readonly snippet?: string
}

export interface MapLine {
  readonly points: readonly MapPoint[]
  readonly isDotted?: boolean
}

export interface MapPicture {
  readonly markers: readonly MapMarker[]
  readonly lines?: readonly MapLine[]
  /** Stays in the middle. */
  readonly center?: MapPoint | null
  /** How near to look at the middle. Without it, all markers are in view. */
  readonly zoom?: number
  /** Between the markers and the edges, in px. */
  readonly padding?: number
}

const NEAR = 15
const LINE = 0xffba1a1a

/** `null` if the coordinates aren't known. Some servers write 0 for those. */
export const mapPoint = (lat: number | null | undefined, lng: number | null | undefined): MapPoint | null =>
  (lat && lng ? { lat, lng } : null)

/** No marker if the place isn't known, and no line from there or to there. */
export const markerAt = (place: MapPoint | null, icon: MapMarker['icon'], title: string, snippet?: string): MapMarker[] =>
  (place ? [{ ...place, icon, title, snippet }] : [])
export const lineBetween = (from: MapPoint | null, to: MapPoint | null, isDotted = false): MapLine[] =>
  (from && to ? [{ points: [from, to], isDotted }] : [])

async function show(map: TencentMapController, { markers, center = null, zoom, padding = 80 }: MapPicture): Promise<void> {
  const middle = center ?? markers[0]
  if (!middle) return
  if (zoom || markers.length < 2) return map.setCenter(middle, zoom ?? NEAR)
  const points = markers.map(({ lat, lng }) => ({ lat, lng }))
  await map.fitBounds(points, padding, center).catch(() => map.setCenter(middle, NEAR))
}

async function draw(map: TencentMapController, picture: MapPicture): Promise<void> {
  await map.clearMarkers()
  await map.clearPolylines()
  await Promise.all(picture.markers.map((marker) =>
    map.addMarker(marker, marker.title, `images/map/ic_marker_${marker.icon}.png`, marker.snippet)))
  for (const { points, isDotted } of picture.lines ?? []) await map.drawPolyline(points, LINE, isDotted)
  await show(map, picture)
}

/** Draws pictures on one map, each once and one at a time. Of those that come meanwhile, only the newest is drawn. */
export class MapPainter {
  readonly #map: TencentMapController
  #newest: MapPicture | null = null
  #isDrawing = false

  constructor(map: TencentMapController) {
    this.#map = map
  }

  async paint(picture: MapPicture): Promise<void> {
    if (same(picture, this.#newest)) return
    this.#newest = picture
    if (this.#isDrawing) return
    this.#isDrawing = true
    for (let drawn: MapPicture | null = null; drawn !== this.#newest;) {
      drawn = this.#newest
      await draw(this.#map, drawn).catch((error: unknown) => QLogger.w(`The map could not be drawn: ${nameOf(error)}`))
    }
    this.#isDrawing = false
  }
}
