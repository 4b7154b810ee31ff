/**
 * The location that the app was opened with by a link, or `null` for an ordinary start. It leaves the address bar at
 * once: a location may name an order or a phone, and a reload begins at the start again.
 */
export function takeInitialLocation(): string | null {
  const { pathname, search } = window.location
  const wanted = pathname + search
  if (wanted === '/') return null
  history.replaceState(history.state, '', '/')
  return pathname === '/' ? null : wanted
}
