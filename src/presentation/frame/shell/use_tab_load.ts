import { useEffect, useEffectEvent, useRef } from 'react'

import { usePage } from '@/core/navigation/page'
import { useScope } from '@/core/state/react'
import type { RouteName } from '@/presentation/routes'
import { uuidProvider } from '@/session/auth_provider'

import { currentTabRouteProvider } from './route_state_providers'

/** Loads a tab's content each time the tab is chosen, one load at a time. Answers the function that loads it again. */
export function useTabLoad(tab: RouteName, load: () => Promise<void>): () => Promise<void> {
  const page = usePage()
  const scope = useScope()
  const isRequesting = useRef(false)
  const start = async (): Promise<void> => {
    if (isRequesting.current) return
    isRequesting.current = true
    const asker = scope.read(uuidProvider)
    await page.load(load).finally(() => { isRequesting.current = false })
    if (asker === scope.read(uuidProvider)) return
    // The account has changed meanwhile: loads again for it, unless the guard has closed the page.
    await new Promise((resolve) => setTimeout(resolve))
    if (page.isOpen) await start()
  }
  const follow = useEffectEvent((current: RouteName | null) => {
    if (current === tab) void start()
  })
  useEffect(() => {
    follow(scope.read(currentTabRouteProvider))
    return scope.listen(currentTabRouteProvider, (current) => follow(current))
  }, [scope])
  return start
}
