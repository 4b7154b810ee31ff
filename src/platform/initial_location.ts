/**
 * The location of the link that opened the app, or `null` for an ordinary start. This also removes it from the address bar:
 * it may name an order or a phone number, and a reload must begin at the start page.
 */
export function takeInitialLocation(): string | null {
  const { pathname, search } = window.location
  const wanted = pathname + search
  if (wanted === '/') return null
  history.replaceState(history.state, '', '/')
  return pathname === '/' ? null : wanted
}
