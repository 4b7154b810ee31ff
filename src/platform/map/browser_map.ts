import { type Bounds, bounds, control, divIcon, latLngBounds, type LatLngTuple, layerGroup, map, type Marker, marker, point, polyline } from 'leaflet'
import 'leaflet/dist/leaflet.css'

import type { MapCommands, SendToMap } from '@/platform/map_view'

import styles from './browser_map.module.css'
import { GroundLayer } from './ground'

/** The closest zoom for a single place. With a closer one, nothing around the place would tell where it is. */
const NEAREST = 15
/** The centre of a map that opens without a place to show. */
const COUNTRY: LatLngTuple = [32, 116]
/** This picture has its centre on the marked place. Every other picture has its lower edge there. */
const CENTRED_PICTURE = 'images/map/ic_marker_location.png'

const pictures = import.meta.glob<string>('./images/*.svg', { query: '?raw', import: 'default', eager: true })

/**
 * `iconPath` names a PNG file of the Android app. Here, an SVG file of the same name takes its place. It becomes a part of
 * the document, since an image element with an SVG takes far longer to paint.
 */
const pictureOf = (iconPath: string) => document.createRange()
  .createContextualFragment(pictures[iconPath.replace('images/map/', './images/').replace('.png', '.svg')]!.trim())

function element(name: string, properties: object, ...content: (Node | string)[]): HTMLElement {
  const made = Object.assign(document.createElement(name), properties)
  made.append(...content)
  return made
}

/** Draws a map from data that the app contains. It asks no server for anything, so that none learns where people are. */
export function openBrowserMap(place: HTMLElement, start: { lat?: number; lng?: number; zoom: number }) {
  place.classList.add(styles.map!)
  const view = map(place, { attributionControl: false, zoomControl: false, minZoom: 7, maxZoom: 17 })
  if (start.lat && start.lng) view.setView([start.lat, start.lng], start.zoom)
  else view.setView(COUNTRY, view.getMinZoom())
  new GroundLayer({ updateWhenIdle: false, updateWhenZooming: false }).addTo(view)
  control.scale({ imperial: false }).addTo(view)
  const markers = layerGroup().addTo(view)
  const lines = layerGroup().addTo(view)

  /** Where markers overlap, one keeps its size, preferably one with words. The others shrink to dots until there is room. */
  const arrange = () => {
    const signs = (markers.getLayers() as Marker[]).map((marker) => ({ marker, sign: marker.getElement()! }))
      .filter(({ sign }) => !sign.classList.contains(styles.here!))
    for (const { sign } of signs) sign.removeAttribute('data-small')
    const boxes = signs.map(({ marker, sign }) => {
      const { offsetWidth: width, offsetHeight: height } = sign
      const foot = view.latLngToLayerPoint(marker.getLatLng())
      return { marker, sign, box: bounds(foot.subtract([width / 2, height]), foot.add([width / 2, 0])) }
    })
    const taken: Bounds[] = []
    for (const { marker, sign, box } of boxes.toSorted((a, b) => Number(!a.sign.querySelector('span')) - Number(!b.sign.querySelector('span')))) {
      const isFree = !taken.some((other) => other.overlaps(box))
      if (isFree) taken.push(box)
      sign.toggleAttribute('data-small', !isFree)
      marker.setZIndexOffset(isFree ? 1000 : 0)
    }
  }
  view.on('moveend', arrange)

  /** Shows the place of the last command. It runs again when the size of the map changes, until the person moves the map. */
  let look = () => {}
  const lookAt = (next: () => void) => {
    look = next
    look()
  }
  for (const move of ['pointerdown', 'wheel']) place.addEventListener(move, () => { look = () => {} }, { passive: true })
  const resizing = new ResizeObserver(() => {
    view.invalidateSize({ animate: false })
    look()
  })
  resizing.observe(place)

  const commands: { [Name in keyof MapCommands]: (argument: MapCommands[Name]) => void } = {
    setCenter: ({ lat, lng, zoom }) =>
      lookAt(() => view.setView([lat, lng], zoom ?? view.getZoom(), { animate: false })),

    fitBounds({ points, centerLat, centerLng, padding }) {
      const around = latLngBounds([...points])
      const middle = centerLat === null || centerLng === null ? around.getCenter() : { lat: centerLat, lng: centerLng }
      // With the mirror image of each point, the bounds have their centre in `middle`.
      for (const { lat, lng } of points) around.extend([2 * middle.lat - lat, 2 * middle.lng - lng])
      lookAt(() => {
        // On a small map, the padding is smaller, to leave more room for the places.
        const { x, y } = view.getSize().divideBy(4)
        const edges = point(Math.min(padding, x / 2), Math.min(padding, y)).multiplyBy(2)
        const zoom = view.getBoundsZoom(around, false, edges)
        view.setView(middle, points.length > 1 ? zoom : Math.min(zoom, NEAREST), { animate: false })
      })
    },

    addMarker({ lat, lng, title, snippet, iconPath }) {
      const icon = divIcon({
        className: `${styles.marker} ${iconPath === CENTRED_PICTURE ? styles.here : ''}`,
        html: element('div', { className: styles.sign }, pictureOf(iconPath), ...snippet ? [element('span', {}, snippet)] : []),
        iconSize: undefined,
        popupAnchor: [0, -40],
      })
      const words = element('div', {}, element('strong', {}, title), snippet ?? '')
      const added = marker([lat, lng], { icon }).bindPopup(words, { closeButton: false, className: styles.popup }).addTo(markers)
      added.getElement()!.ariaLabel = [title, snippet].filter(Boolean).join(' ')
    },

    clearMarkers: () => markers.clearLayers(),

    drawPolyline({ points, color, width, isDotted }) {
      const style = { color: `#${(color & 0xffffff).toString(16).padStart(6, '0')}`, opacity: (color >>> 24) / 255, weight: width }
      polyline([...points], { ...style, dashArray: isDotted ? [0, width * 2] : undefined, interactive: false }).addTo(lines)
    },

    clearPolylines: () => lines.clearLayers(),
  }

  const send: SendToMap = async (name, argument) => commands[name](argument)
  return {
    send,
    close() {
      resizing.disconnect()
      view.remove()
    },
  }
}
