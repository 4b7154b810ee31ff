import { createRoot } from 'react-dom/client'

import { App } from '@/app/app'
import { routerProvider, wantedLocationProvider } from '@/app/router/app_router'
import { prepareFirstPage } from '@/app/router/first_page'
import { admitLink } from '@/app/router/route_guard'
import { observeRoutes } from '@/app/router/route_observer'
import { startAfterConsent } from '@/app/services/consent_services'
import { initDeepLinks } from '@/app/services/deep_link_service'
import { QLogger } from '@/core/services/q_logger'
import { currentAppOverlay } from '@/core/services/ui_helpers'
import { Scope } from '@/core/state/scope'
import { takeInitialLocation } from '@/platform/initial_location'
import { followSystemBack } from '@/platform/system_back'
import '@/presentation/frame/theme/theme.css'

function bootstrap(): void {
  initDeepLinks()
  addEventListener('unhandledrejection', (event) => {
    QLogger.e(`未捕获的错误: ${event.reason}`)
    event.preventDefault()
  })

  const scope = new Scope((error) => QLogger.e(`监听出错: ${error}`))
  startAfterConsent(scope)
  scope.set(wantedLocationProvider, admitLink(takeInitialLocation()))

  const navigator = scope.read(routerProvider)
  observeRoutes(navigator, scope)
  // While something like an order is being sent, back does nothing, so that people don't leave the page by mistake.
  const isSending = () => currentAppOverlay().loading.holds
  const systemBack = followSystemBack({
    press: () => isSending() || navigator.back(),
    handlesBack: () => isSending() || navigator.canGoBack,
  })
  navigator.subscribe(systemBack.update)

  const report = (error: unknown) => QLogger.e(`界面错误: ${error}`)
  const root = createRoot(document.getElementById('app')!, { onCaughtError: report, onUncaughtError: report })
  root.render(<App scope={scope} />)
  requestIdleCallback(() => void prepareFirstPage(scope))
}

if (!('canParse' in URL)) await import('@/platform/older_web_view')
bootstrap()
