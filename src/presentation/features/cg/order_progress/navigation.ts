import { toDecimalString } from '@/core/utils/money'
import { canOpen, openAnywhere, openInApp } from '@/platform/url_launcher'

interface Destination {
  readonly name: string
  readonly lat: number
  readonly lng: number
}

/** The addresses of the usual map apps, the likeliest first. Without coordinates only the name can be looked for. */
export function navigationAddresses(name: string, place: Omit<Destination, 'name'> | null): string[] {
  const named = encodeURIComponent(name)
  if (!place) return [`geo:0,0?q=${named}`]
  const [lat, lng] = [toDecimalString(place.lat), toDecimalString(place.lng)]
  return [
    `androidamap://route/plan/?dlat=${lat}&dlon=${lng}&dname=${named}&dev=0&t=0`,
    `baidumap://map/direction?destination=name:${named}|latlng:${lat},${lng}&coord_type=gcj02&mode=driving`,
    `qqmap://map/routeplan?type=drive&from=${encodeURIComponent('我的位置')}&to=${named}&tocoord=${lat},${lng}`,
    `geo:${lat},${lng}?q=${encodeURIComponent(`${lat},${lng}(${name})`)}`,
  ]
}

/** Whether anything on the phone leads there. */
export async function navigateTo(name: string, place: Omit<Destination, 'name'> | null): Promise<boolean> {
  for (const address of navigationAddresses(name, place)) {
    if (await canOpen(address) && await openInApp(address)) return true
  }
  const site = import.meta.env.VITE_NAVIGATION_URL
  if (!site || !place) return false
  return openAnywhere(`${site}/navigation?to=${toDecimalString(place.lng)},${toDecimalString(place.lat)},${encodeURIComponent(name)}`)
}
