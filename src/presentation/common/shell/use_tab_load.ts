import { useEffect, useEffectEvent, useRef } from 'react'

import { useScope } from '@/core/state/react'
import { currentTabRouteProvider } from '@/presentation/providers/route_state_providers'
import type { RouteName } from '@/presentation/routes'

/** Loads a tab's content each time the tab is chosen, one load at a time. Gives the way to load it again. */
export function useTabLoad(tab: RouteName, load: () => Promise<void>): () => void {
  const scope = useScope()
  const isRequesting = useRef(false)
  const start = () => {
    if (isRequesting.current) return
    isRequesting.current = true
    void load().finally(() => { isRequesting.current = false })
  }
  const follow = useEffectEvent((current: RouteName | null) => {
    if (current === tab) start()
  })
  useEffect(() => {
    follow(scope.read(currentTabRouteProvider))
    return scope.listen(currentTabRouteProvider, (current) => follow(current))
  }, [scope])
  return start
}
