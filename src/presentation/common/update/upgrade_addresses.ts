import type { ShareUpdateResponse } from '@/data/share/version/version_records'

/** Each is followed by the name of the package. */
const MARKETS = [
  'market://details?id=',
  'appmarket://details?id=',
  'mqqmarket://details?id=',
  'oppomarket://details?packagename=',
  'vivomarket://details?id=',
  'samsungapps://ProductDetail/',
  'appgallery://app/C?pkgName=',
]

const schemeOf = (address: string) => address.split(':', 1)[0]!.toLowerCase()
const schemes = new Set(['http', 'https', ...MARKETS.map(schemeOf)])

type ServerAddresses = Pick<ShareUpdateResponse, 'storeUrl' | 'downloadUrl'>

/** Where an update may be found, the likeliest place first. What a server says may only be a web page or a market. */
export function upgradeAddresses(packageName: string, { storeUrl, downloadUrl }: ServerAddresses): string[] {
  const host = import.meta.env.VITE_APP_STORE_HOST
  const addresses = [
    ...MARKETS.map((market) => market + packageName),
    host ? `https://${host}/store/apps/details?id=${packageName}` : '',
    storeUrl?.trim() ?? '',
    downloadUrl?.trim() ?? '',
  ]
  return [...new Set(addresses)].filter((address) => URL.canParse(address) && schemes.has(schemeOf(address)))
}
