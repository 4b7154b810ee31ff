import type { Point } from './host_calls'

/** In ms. The time is long enough for a phone that has just left a building. */
const OPTIONS = { enableHighAccuracy: true, timeout: 15_000, maximumAge: 10_000 }

/** The position of the phone, found by the browser. Fails with the error of the browser's geolocation. */
export async function browserPosition() {
  const { coords } = await new Promise<GeolocationPosition>((found, missed) =>
    navigator.geolocation.getCurrentPosition(found, missed, OPTIONS))
  const { lat, lng } = toGcj02({ lat: coords.latitude, lng: coords.longitude })
  return { latitude: lat, longitude: lng, accuracy: coords.accuracy }
}

const { PI, sin, cos, sqrt, abs } = Math
const RADIUS = 6_378_245
const ECCENTRICITY = 0.006693421622965943

/** The sum of several sine waves at this place. */
const waves = (place: number, ...heights: [period: number, height: number][]) =>
  heights.reduce((sum, [period, height]) => sum + height * sin(place * PI / period), 0) * 2 / 3

/**
 * Browsers give positions in WGS-84. Chinese maps, geocoders and servers use GCJ-02, which differs by some hundred metres.
 * So all other code of the app has positions in GCJ-02.
 */
export function toGcj02({ lat, lng }: Point): Point {
  if (lng < 72.004 || lng > 137.8347 || lat < 0.8293 || lat > 55.8271) return { lat, lng }
  const [x, y] = [lng - 105, lat - 35]
  const shared = waves(x, [1 / 6, 20], [1 / 2, 20])
  const north = -100 + 2 * x + 3 * y + 0.2 * y * y + 0.1 * x * y + 0.2 * sqrt(abs(x)) + shared
    + waves(y, [1, 20], [3, 40], [12, 160], [30, 320])
  const east = 300 + x + 2 * y + 0.1 * x * x + 0.1 * x * y + 0.1 * sqrt(abs(x)) + shared
    + waves(x, [1, 20], [3, 40], [12, 150], [30, 300])
  const latitude = lat * PI / 180
  const bulge = 1 - ECCENTRICITY * sin(latitude) ** 2
  return {
    lat: lat + north * 180 / (RADIUS * (1 - ECCENTRICITY) / bulge ** 1.5 * PI),
    lng: lng + east * 180 / (RADIUS / sqrt(bulge) * cos(latitude) * PI),
  }
}
