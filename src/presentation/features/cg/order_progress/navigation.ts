import type { Page } from '@/core/navigation/navigator'
import { toDecimalString } from '@/core/utils/money'
import { ask } from '@/core/widgets/dialogs/ask'
import { canOpen, openAnywhere, type Opened, openInApp } from '@/platform/url_launcher'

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

/** Opens a map app with the way there, or returns `false`. If no app may have opened, it offers a map on the web. */
export async function navigateTo(page: Page, name: string, place: Omit<Destination, 'name'> | null): Promise<boolean> {
  let hasOpened: Opened = false
  for (const address of navigationAddresses(name, place)) {
    hasOpened = await canOpen(address) && await openInApp(address)
    if (hasOpened) break
  }
  const site = import.meta.env.VITE_NAVIGATION_URL
  if (hasOpened === true || !site || !place) return hasOpened !== false
  const question = { title: '没有打开地图应用？', text: '也可以使用网页地图导航', yes: '打开网页地图', no: '关闭' }
  if (hasOpened && !await ask(page, question)) return true
  const wanted = `${toDecimalString(place.lng)},${toDecimalString(place.lat)},${encodeURIComponent(name)}`
  return await openAnywhere(`${site}/navigation?to=${wanted}`) !== false
}
