import { useEffect, useSyncExternalStore } from 'react'

import { NavigatorContext } from '@/core/navigation/page'
import { type Entry, isPage, shownTarget } from '@/core/navigation/stack'
import { StackView } from '@/core/navigation/stack_view'
import { ScopeContext, useNotifier, useWatch } from '@/core/state/react'
import type { Scope } from '@/core/state/scope'
import { OverlayHost } from '@/core/widgets/overlay/overlay_host'
import { setSystemBars } from '@/platform/system_bars'
import { SplashPage } from '@/presentation/features/share/splash/splash_page'
import { themeProvider } from '@/presentation/frame/theme/theme_notifier'
import { authProvider } from '@/session/auth_provider'

import { LazyView } from './lazy_view'
import { PageBoundary } from './page_boundary'
import { routerProvider } from './router/app_router'
import { consent } from './router/first_page'
import { lazyPage } from './router/lazy_page'

/** Everything on the screen. It lies above the splash picture in `index.html`. */
export function App({ scope }: { scope: Scope }) {
  return (
    <ScopeContext value={scope}>
      <QuvoThemeWrapper />
    </ScopeContext>
  )
}

function QuvoThemeWrapper() {
  const navigator = useWatch(routerProvider)
  useRoleColours()
  return (
    <NavigatorContext value={navigator}>
      <OverlayHost><StackView render={renderEntry} /></OverlayHost>
    </NavigatorContext>
  )
}

/** The colours follow the role once the account is known, and the system's bars follow the colours. */
function useRoleColours(): void {
  const theme = useWatch(themeProvider, ({ theme }) => theme.type)
  const notifier = useNotifier(themeProvider)
  const role = useWatch(authProvider, ({ initializing, user }) => (initializing ? null : user.role))
  const navigator = useWatch(routerProvider)
  const onSplash = useSyncExternalStore(
    (changed) => navigator.subscribe(changed),
    () => shownTarget(navigator.stack)?.name === 'splash',
  )
  useEffect(() => {
    if (role) notifier.updateTheme()
  }, [role, notifier])
  useEffect(() => {
    document.documentElement.dataset.theme = theme
    const colours = getComputedStyle(document.documentElement)
    setSystemBars(colours.getPropertyValue(onSplash ? '--primary' : '--surface-container'))
  }, [theme, onSplash])
}

/** The question for consent. Most starts don't need it, so its code loads on its own. Before that, the splash shows. */
const Consent = () => <LazyView page={consent} args={{}} ground={null} />

const screens = lazyPage(async () => (await import('./screens')).Screen)

function renderEntry(entry: Entry) {
  if (!isPage(entry) || entry.view) return <PageBoundary><View entry={entry} /></PageBoundary>
  return entry.target.name === 'splash' ? <SplashPage consent={<Consent />} /> : <LazyView page={screens} args={{ entry }} />
}

/** A dialog, a sheet or an enlarged picture. It is a component, so that the `PageBoundary` around it catches its errors. */
const View = ({ entry }: { entry: Entry }) => entry.view?.()
