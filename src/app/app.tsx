import { Suspense, useEffect, useSyncExternalStore } from 'react'

import { NavigatorContext } from '@/core/navigation/page'
import type { PageEntry, Target } from '@/core/navigation/stack'
import { StackView } from '@/core/navigation/stack_view'
import { ScopeContext, useNotifier, useWatch } from '@/core/state/react'
import type { Scope } from '@/core/state/scope'
import { OverlayHost } from '@/core/widgets/overlay/overlay_host'
import type { UserRole } from '@/domain/user_role'
import { setSystemBars } from '@/platform/system_bars'
import { themeProvider } from '@/presentation/common/theme/theme_notifier'
import type { RouteName } from '@/presentation/routes'
import { authProvider } from '@/session/auth_provider'

import styles from './app.module.css'
import { PageBoundary } from './page_boundary'
import { routerProvider } from './router/app_router'
import type { LazyPage } from './router/lazy_page'
import { pageFor, shell } from './router/pages'

/** `QUVOApp`: everything that a person sees, above the splash picture of the start page. */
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
      <StackView renderPage={renderEntry} />
      <OverlayHost />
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
    () => navigator.stack.at(-1)?.id === navigator.stack[0]?.id && navigator.stack[0]?.kind === 'page' && navigator.stack[0].target.name === 'splash',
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

function renderEntry({ target, tabs }: PageEntry) {
  if (!target.shell || !tabs) return renderPage(target)
  void pageFor(target).page.load() // beside the shell's own code, not after it
  return renderLazy(shell, {
    role: target.shell as UserRole,
    current: target.name as RouteName,
    tabs: tabs.map((tab) => ({ name: tab.name as RouteName, content: renderPage(tab) })),
  })
}

function renderPage(target: Target) {
  const { page, args } = pageFor(target)
  return renderLazy(page, args, target.name !== 'splash')
}

function renderLazy<Args extends object>({ Page, forgetFailure }: LazyPage<Args>, args: Args, hasGround = true) {
  return (
    <PageBoundary onRetry={forgetFailure}>
      <Suspense fallback={hasGround ? <div className={styles.coming} /> : null}>
        <Page {...args} />
      </Suspense>
    </PageBoundary>
  )
}
