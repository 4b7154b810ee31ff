import type { Overlay, OverlayOptions, Page } from '@/core/navigation/navigator'
import { tellFailure } from '@/core/network/tell_failure'
import { QLogger } from '@/core/services/q_logger'
import { UIHelpers } from '@/core/services/ui_helpers'
import type { ProviderScope } from '@/core/state/provider'
import { QVVerticalAlertDialog } from '@/core/widgets/dialogs/qv_vertical_alert_dialog'
import type { ShareUpdateResponse } from '@/data/share/version/version_records'
import { versionRepositoryProvider } from '@/data/share/version/version_repository'
import { readPackageInfo } from '@/platform/package_info'
import { canOpen, openAnywhere, openInApp } from '@/platform/url_launcher'
import { showEmergencyCall } from '@/presentation/common/order/emergency_call_dialog'
import { userRoleProvider } from '@/session/auth_provider'
import SystemUpdate from '~icons/material-symbols/system-update-rounded'

import styles from './share_update_helper.module.css'
import { upgradeAddresses } from './upgrade_addresses'

interface Shown {
  showLoading?: boolean
  showErrorToast?: boolean
  showLatestToast?: boolean
}

/**
 * Looks for a newer version of the app, offers it, and ends when the person has closed the offer. Never fails. Without
 * `shown`, the person sees nothing if there is no newer version.
 */
export async function checkAndShowUpdateDialog(page: Page, scope: ProviderScope, shown: Shown = {}): Promise<void> {
  const loading = shown.showLoading ? UIHelpers.showLoading('检查更新中...', { holds: false }) : null
  page.end.addEventListener('abort', () => loading?.dismiss())
  try {
    const update = await findUpdate(scope).finally(() => loading?.dismiss())
    if (!page.isOpen) return
    const isAskedFor = Object.values(shown).includes(true)
    if (update?.hasUpdate) await offer(page, scope, update, isAskedFor ? {} : { as: 'question' })
    else if (shown.showLatestToast) UIHelpers.showToast('当前已是最新版本')
  } catch (error) {
    QLogger.e(`检查更新失败: ${error}`)
    if (shown.showErrorToast && page.isOpen) tellFailure(error)
  }
}

async function findUpdate(scope: ProviderScope): Promise<ShareUpdateResponse | null> {
  const { versionName, buildNumber } = await readPackageInfo()
  const versionCode = /^\d+$/.test(buildNumber) ? Number(buildNumber) : 0
  const request = { platform: 'android', version: versionName, versionCode }
  return scope.read(versionRepositoryProvider).checkAppVersion(request)
}

async function offer(
  page: Page, scope: ProviderScope, update: ShareUpdateResponse, turn: OverlayOptions,
): Promise<void> {
  const isForced = update.forceUpdate ?? false
  // People can't close a forced update, and it covers the emergency call on the care receiver's home page.
  const mayCall = isForced && scope.read(userRoleProvider) === 'cr'
  await page.showDialog((dialog) => (
    <QVVerticalAlertDialog
      icon={<SystemUpdate />}
      title={update.title?.trim() || '发现新版本'}
      content={<div className={styles.news}>{update.content?.trim() || '检测到新版本，请尽快升级。'}</div>}
      primaryText={update.confirmText?.trim() || '立即升级'}
      onPrimary={() => void upgrade(dialog, update)}
      secondaryText={mayCall ? '紧急呼叫' : isForced ? undefined : update.cancelText?.trim() || '稍后再说'}
      onSecondary={mayCall ? () => void showEmergencyCall(page) : dialog.close}
    />
  ), { ...turn, cause: 'update', outside: !isForced, back: !isForced })
}

/** A forced update stays on the screen until an app market or a web page has opened. */
async function upgrade(dialog: Overlay, update: ShareUpdateResponse): Promise<void> {
  const hasOpened = await openUpgradePage(update)
  if (!hasOpened) UIHelpers.showToast('无法打开应用市场')
  if (hasOpened || !update.forceUpdate) dialog.close()
}

async function openUpgradePage(update: ShareUpdateResponse): Promise<boolean> {
  const { packageName } = await readPackageInfo()
  for (const address of upgradeAddresses(packageName, update)) {
    if (await canOpen(address) && (await openInApp(address) || await openAnywhere(address))) return true
  }
  return false
}
