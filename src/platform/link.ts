export const schemeOf = (address: string): string => /^[a-z][a-z\d+.-]*(?=:)/i.exec(address)?.[0].toLowerCase() ?? ''

export const isWebPage = (address: string): boolean => ['http', 'https'].includes(schemeOf(address))

/** Opens the address as if the person had tapped a link on the page. Web pages open in a window of their own. */
export function followLink(address: string): void {
  const target = isWebPage(address) ? '_blank' : ''
  Object.assign(document.createElement('a'), { href: address, target, rel: 'noopener noreferrer' }).click()
}
