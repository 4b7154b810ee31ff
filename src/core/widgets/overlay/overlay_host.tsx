import { type ReactNode, useSyncExternalStore } from 'react'

import { type AppOverlay, currentAppOverlay, followAppOverlay } from '@/core/services/ui_helpers'
import { useFocusBack } from '@/core/widgets/use_focus_back'
import Success from '~icons/material-symbols/check-circle-outline-rounded'
import Failure from '~icons/material-symbols/error-outline-rounded'
import Info from '~icons/material-symbols/info-outline-rounded'

import styles from './overlay_host.module.css'

const icons = { success: Success, error: Failure, info: Info, plain: null }

function Toast({ kind, text, open }: AppOverlay['toast']) {
  const Icon = icons[kind]
  return (
    <div className={styles.toast} data-kind={kind} data-open={open || undefined}>
      {Icon && <Icon className={styles.icon} aria-hidden />}
      {text}
    </div>
  )
}

/**
 * Shows the loading overlay and, above it, the toasts and what is kept in sight. Stands once in the app, around all pages,
 * dialogs and sheets: while a call `holds` them, no finger, key or screen reader reaches them.
 */
export function OverlayHost({ children }: { children: ReactNode }) {
  const { loading, toast, kept } = useSyncExternalStore(followAppOverlay, currentAppOverlay)
  const shown = <Toast key={toast.id} {...toast} />
  const { holds } = loading
  useFocusBack(holds)
  // Screen readers announce what changes inside a region that was there before.
  return (
    <>
      <div className={styles.app} inert={holds}>{children}</div>
      <div
        className={styles.mask}
        data-open={loading.open || undefined}
        data-holds={holds || undefined}
        aria-live="polite"
      >
        <div className={styles.panel} data-open={loading.open || undefined}>
          <span className={styles.ring} />
          {loading.text}
        </div>
      </div>
      <div className={styles.toasts} role="status" data-over-map>{toast.kind !== 'error' && shown}</div>
      <div className={styles.toasts} role="alert" data-over-map>{toast.kind === 'error' && shown}</div>
      <div data-over-map>{kept}</div>
    </>
  )
}
