import { beforeEach, expect, test } from 'vitest'

import { type MapCommands, type SendToMap, TencentMapController } from '@/platform/map_view'

import { type MapMarker, MapPainter, mapPoint } from './map_painter'

const place = (title: string, lat = 32): MapMarker => ({ lat, lng: 118, icon: 'normal', title })

let titles: string[]
let views: unknown[]
let refused: keyof MapCommands | null

/** A map that takes a moment for everything. */
const send: SendToMap = async (name, argument) => {
  await Promise.resolve()
  if (name === refused) throw new Error('no')
  if (name === 'clearMarkers') titles = []
  if (name === 'addMarker') titles.push((argument as MapCommands['addMarker']).title)
  if (name === 'setCenter' || name === 'fitBounds') views.push(argument)
}

beforeEach(() => {
  titles = []
  views = []
  refused = null
})

test('of what comes while the map is being drawn, only the newest is drawn, and nothing twice', async () => {
  const painter = new MapPainter(new TencentMapController(send))
  const drawn = painter.paint({ markers: [place('one')] })
  void painter.paint({ markers: [place('two')] })
  void painter.paint({ markers: [place('three'), place('four')] })
  await drawn
  expect(titles).toEqual(['three', 'four'])
  expect(views).toHaveLength(2)
  await painter.paint({ markers: [place('three'), place('four')] })
  expect(views).toHaveLength(2)
})

test('a drawing that fails leaves the next one to try again', async () => {
  const painter = new MapPainter(new TencentMapController(send))
  refused = 'addMarker'
  await painter.paint({ markers: [place('one')] })
  refused = null
  await painter.paint({ markers: [place('two')] })
  expect(titles).toEqual(['two'])
})

test('what is looked at follows from what there is', async () => {
  const [near, far] = [{ lat: 32, lng: 118 }, { lat: 33, lng: 118 }]
  const cases = [
    [{ markers: [] }, []],
    [{ markers: [place('a')] }, [{ ...near, zoom: 15 }]],
    [{ markers: [place('a'), place('b', 33)] }, [{ points: [near, far], centerLat: null, centerLng: null, padding: 80 }]],
    [{ markers: [place('a'), place('b', 33)], center: far, padding: 100 },
      [{ points: [near, far], centerLat: 33, centerLng: 118, padding: 100 }]],
    [{ markers: [place('a'), place('b', 33)], center: far, zoom: 14 }, [{ ...far, zoom: 14 }]],
  ] as const
  for (const [picture, expected] of cases) {
    views = []
    await new MapPainter(new TencentMapController(send)).paint(picture)
    expect(views).toEqual(expected)
  }
  views = []
  refused = 'fitBounds'
  await new MapPainter(new TencentMapController(send)).paint(cases[3][0])
  expect(views).toEqual([{ ...far, zoom: 15 }])
})

test('a place without coordinates is nowhere, not at the edge of Africa', () => {
  expect([mapPoint(32, 118), mapPoint(32, null), mapPoint(0, 0)]).toEqual([{ lat: 32, lng: 118 }, null, null])
})
