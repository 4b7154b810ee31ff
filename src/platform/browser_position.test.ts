import { expect, it } from 'vitest'

import { toGcj02 } from './browser_position'

it.each([
  [{ lat: 31.1774276, lng: 121.5272106 }, { lat: 31.1753040, lng: 121.5315419 }],
  [{ lat: 39.911954, lng: 116.377817 }, { lat: 39.9133455, lng: 116.3840472 }],
  [{ lat: 22.543847, lng: 113.912316 }, { lat: 22.5407961, lng: 113.9171765 }],
  [{ lat: 35.6586, lng: 139.7454 }, { lat: 35.6586, lng: 139.7454 }],
])('%o is at %o on a map of China', (told, shown) => {
  const { lat, lng } = toGcj02(told)
  expect(lat).toBeCloseTo(shown.lat, 6)
  expect(lng).toBeCloseTo(shown.lng, 6)
})
