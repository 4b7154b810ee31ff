import { useEffect, useState } from 'react'

import { PageContext, useNavigator, usePage } from '@/core/navigation/page'
import { type PageEntry, shownTarget, type Target } from '@/core/navigation/stack'
import { useScope } from '@/core/state/react'
import type { UserRole } from '@/domain/user_role'
import type { RouteName } from '@/presentation/routes'

import { LazyView } from './lazy_view'
import { rememberHome } from './router/first_page'
import { pageFor, shell } from './router/pages'
import { preloadAround } from './router/preload'

/** A failure here does no harm: the code loads again when the page is drawn. */
const fetchCode = (target: Target | undefined) => void (target && pageFor(target).page.load().catch(() => {}))

/** Draws every page but the splash page. It is a file of its own, so that the start doesn't wait for the table of pages. */
export function Screen({ entry: { target, tabs } }: { entry: PageEntry }) {
  return target.shell && tabs ? <Shell target={target} tabs={tabs} /> : <Page target={target} />
}

function Shell({ target, tabs }: { target: Target; tabs: readonly Target[] }) {
  const role = target.shell as UserRole
  const scope = useScope()
  const navigator = useNavigator()
  useEffect(() => {
    preloadAround(role)
    rememberHome(role, scope)
  }, [role, scope])
  // Loads the code of a page at the press that opens it, not after the first frame.
  useEffect(() => navigator.subscribe(() => fetchCode(shownTarget(navigator.stack))), [navigator])
  fetchCode(target) // at the same time as the shell's own code, not after it
  const views = tabs.map((tab) => ({ name: tab.name as RouteName, content: <Tab target={tab} /> }))
  return <LazyView page={shell} args={{ role, current: target.name as RouteName, tabs: views }} />
}

function Tab({ target }: { target: Target }) {
  const page = usePage()
  const [tab] = useState(() => page.inTab(target.name))
  return <PageContext value={tab}><Page target={target} /></PageContext>
}

function Page({ target }: { target: Target }) {
  return <LazyView {...pageFor(target)} />
}
