// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'

import { openMapView } from './map_view'

const calls = vi.hoisted(() => {
  const calls: unknown[] = []
  globalThis.nativeHost = { invoke: async (...call) => calls.push(call) }
  return calls
})

vi.mock('./map_place', () => ({ followPlace: () => () => {} }))

test('a native host gets each command on the line of its own view, with every argument named', async () => {
  const point = { lat: 31.23, lng: 121.47 }
  const home = { ...point, title: '和平路8号' } // a marker
  const [first, second] = [await openMapView(document.createElement('div'), home), await openMapView(document.createElement('div'), null)]
  const id = 1
  expect(calls).toEqual([
    ['com.quvo.map/view', 'create', { id, lat: 31.23, lng: 121.47, zoom: 15 }],
    ['com.quvo.map/view', 'create', { id: id + 1, zoom: 15 }],
  ])

  calls.length = 0
  await first.controller.setCenter(point)
  await first.controller.fitBounds([point], 80)
  await second.controller.fitBounds([point], 100, point)
  await first.controller.addMarker(point, '照护师', 'images/map/ic_marker_normal.png', '正在前往')
  await second.controller.drawPolyline([point, point], 0xffba1a1a, true)
  await second.controller.clearMarkers()
  first.close()
  const [one, other] = [`com.quvo.map/view_${id}`, `com.quvo.map/view_${id + 1}`]
  expect(calls).toEqual([
    [one, 'setCenter', { ...point, zoom: null }],
    [one, 'fitBounds', { points: [point], centerLat: null, centerLng: null, padding: 80 }],
    [other, 'fitBounds', { points: [point], centerLat: 31.23, centerLng: 121.47, padding: 100 }],
    [one, 'addMarker', {
      ...point, title: '照护师', snippet: '正在前往', iconPath: 'images/map/ic_marker_normal.png', iconData: null,
    }],
    [other, 'drawPolyline', { points: [point, point], color: 4290386458, width: 8, isDotted: true }],
    [other, 'clearMarkers', undefined],
    ['com.quvo.map/view', 'dispose', { id }],
  ])
})
