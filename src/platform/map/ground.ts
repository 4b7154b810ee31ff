import type { Feature, Position } from 'geojson'
import { type Bounds, bounds, type BoundsLiteral, type Coords, GridLayer, point, type Point } from 'leaflet'
import { feature } from 'topojson-client'
import type { GeometryCollection, MultiLineString, MultiPolygon, Topology } from 'topojson-specification'

import text from './ground.json?raw'

/** All coordinates of the ground are for a world map that is as large as one tile. Each zoom step doubles its size. */
interface Name {
  name: string
  at: [x: number, y: number]
}

interface Ground extends Topology<{
  /** The districts of the cities where people are served, and the cities around those. */
  areas: GeometryCollection<Name>
  /** The borders between the areas, except for those that run in a river. */
  borders: MultiLineString
  rivers: MultiLineString
  /** Cut into squares, so that a tile has to draw only its own part. */
  sea: MultiPolygon
}> {
  cities: Name[]
  riverNames: Name[]
}

interface Line {
  readonly points: readonly Position[]
  readonly extent: Bounds
}

interface Label {
  readonly text: string
  readonly look: keyof typeof looks
  /** The part of the map that the label covers, in px at its zoom. */
  readonly box: Bounds
}

const TILE = 256
const colours = { land: '#f6f2e9', grid: '#ebe4d6', sea: '#c4dbe6', border: '#d8cbbb', river: '#a9cddd' }
const looks = {
  city: { size: 17, weight: 600, colour: '#6b5f56' },
  area: { size: 14, weight: 500, colour: '#86786c' },
  river: { size: 13, weight: 500, colour: '#4f87a0' },
}

const isVast = (size: number, zoom: number) => size * 2 ** zoom > 3 * TILE

const readName = ({ name, at }: Name) => ({ text: name, at: point(at) })

function labelOf(text: string, look: Label['look'], at: Point, zoom: number): Label {
  const middle = at.multiplyBy(2 ** zoom)
  const half = point(text.length, 1.4).multiplyBy(looks[look].size / 2)
  return { text, look, box: bounds(middle.subtract(half), middle.add(half)) }
}

const lineOf = (points: Position[]): Line => ({ points, extent: bounds(points as BoundsLiteral) })

function linesOf({ geometry }: Feature): Line[] {
  if (geometry.type === 'MultiPolygon') return geometry.coordinates.flat().map(lineOf)
  return geometry.type === 'Polygon' || geometry.type === 'MultiLineString' ? geometry.coordinates.map(lineOf) : []
}

function readGround() {
  const ground: Ground = JSON.parse(text)
  const { areas, borders, rivers, sea } = ground.objects
  return {
    areas: feature(ground, areas).features.map((area) => {
      const lines = linesOf(area)
      const { x, y } = bounds(lines.flatMap(({ extent }) => [extent.getTopLeft(), extent.getBottomRight()])).getSize()
      return { ...readName(area.properties), lines, size: Math.min(x, y) }
    }).toSorted((a, b) => b.size - a.size),
    borders: linesOf(feature(ground, borders)),
    rivers: linesOf(feature(ground, rivers)),
    sea: linesOf(feature(ground, sea)),
    cities: ground.cities.map(readName),
    riverNames: ground.riverNames.map(readName),
  }
}

const ground = readGround()
const labelsByZoom = new Map<number, readonly Label[]>()

/** The names that have room at this zoom. Larger places come first. */
function labelsAt(zoom: number): readonly Label[] {
  const known = labelsByZoom.get(zoom)
  if (known) return known
  const { areas, cities, riverNames } = ground
  const labels: Label[] = []
  const add = (look: Label['look'], names: readonly { text: string; at: Point }[]) => {
    for (const { text, at } of names) {
      const label = labelOf(text, look, at, zoom)
      if (!labels.some(({ box }) => box.overlaps(label.box))) labels.push(label)
    }
  }
  if (zoom < 10) add('city', cities)
  add('area', areas.filter(({ size }) => size * 2 ** zoom > 48 && !isVast(size, zoom)))
  if (zoom > 9) add('river', riverNames)
  labelsByZoom.set(zoom, labels)
  return labels
}

/** Whether a point lies inside an outline: then a line from there to the left crosses the outline an odd number of times. */
function encloses(lines: readonly Line[], { x, y }: Point): boolean {
  let isInside = false
  for (const { points } of lines) {
    points.forEach(([left = 0, top = 0], index) => {
      const [right = 0, bottom = 0] = points.at(index - 1)!
      if (top > y !== bottom > y && x > left + ((right - left) * (y - top)) / (bottom - top)) isInside = !isInside
    })
  }
  return isInside
}

/** The name of an area that is larger than the screen. Every second tile shows it, so that it is always in sight. */
function labelIn(part: Bounds, zoom: number): readonly Label[] {
  const at = part.getCenter()
  const area = ground.areas.find(({ size, lines }) => isVast(size, zoom) && encloses(lines, at))
  return area ? [labelOf(area.text, 'area', at, zoom)] : []
}

/** Land, water and the names of districts, drawn from data that the app contains. */
export class GroundLayer extends GridLayer {
  readonly #font = getComputedStyle(document.body).fontFamily

  override createTile({ x, y, z }: Coords): HTMLElement {
    const scale = 2 ** z
    const corner = point(x, y).multiplyBy(TILE)
    const tile = bounds(corner, corner.add([TILE, TILE]))
    const part = bounds(tile.min!.divideBy(scale), tile.max!.divideBy(scale))
    const canvas = document.createElement('canvas')
    const sharpness = Math.min(devicePixelRatio, 2)
    canvas.width = canvas.height = TILE * sharpness
    const pen = canvas.getContext('2d')!
    pen.scale(sharpness, sharpness)
    pen.lineCap = pen.lineJoin = 'round'
    const trace = (lines: readonly Line[]) => {
      pen.beginPath()
      for (const { points, extent } of lines) {
        if (!extent.intersects(part)) continue
        points.forEach(([left = 0, top = 0], index) =>
          pen[index ? 'lineTo' : 'moveTo'](left * scale - corner.x, top * scale - corner.y))
      }
    }

    pen.fillStyle = colours.land
    pen.fillRect(0, 0, TILE, TILE)
    if (z > 12) {
      // At such a close zoom there is little else by which people see that the map moves.
      pen.strokeStyle = colours.grid
      pen.strokeRect(0, 0, TILE, TILE)
    }
    trace(ground.sea)
    pen.fillStyle = colours.sea
    pen.fill('evenodd')
    trace(ground.borders)
    pen.strokeStyle = colours.border
    pen.stroke()
    trace(ground.rivers)
    pen.strokeStyle = colours.river
    pen.lineWidth = Math.max(2, Math.min(14, (z - 7) * 2))
    pen.stroke()

    pen.textAlign = 'center'
    pen.textBaseline = 'middle'
    pen.strokeStyle = colours.land
    pen.lineWidth = 4
    const nearby = labelsAt(z).filter(({ box }) => box.intersects(tile))
    for (const { text, look, box } of (x + y) % 2 ? nearby : [...nearby, ...labelIn(part, z)]) {
      const { size, weight, colour } = looks[look]
      const at = box.getCenter().subtract(corner)
      pen.font = `${weight} ${size}px ${this.#font}`
      pen.fillStyle = colour
      pen.strokeText(text, at.x, at.y)
      pen.fillText(text, at.x, at.y)
    }
    return canvas
  }
}
