export const schemeOf = (address: string): string => /^[a-z][a-z\d+.-]*(?=:)/i.exec(address)?.[0].toLowerCase() ?? ''

export const isWebPage = (address: string): boolean => ['http', 'https'].includes(schemeOf(address))

/** As if the person had tapped a link on the page. Web pages open beside the app. */
export function followLink(address: string): void {
  const target = isWebPage(address) ? '_blank' : ''
  Object.assign(document.createElement('a'), { href: address, target, rel: 'noopener noreferrer' }).click()
}
