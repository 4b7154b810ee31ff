import type { ShareUpdateResponse } from '@/data/share/version/version_records'

/** App markets on the phone. The name of our package follows. */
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

/** Where to look for the update, the likeliest place first. Of the server's addresses, only web pages and markets count. */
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
