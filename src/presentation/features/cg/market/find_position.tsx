import type { Page } from '@/core/navigation/navigator'
import { usePage } from '@/core/navigation/page'
import { valueProvider } from '@/core/state/provider'
import { useScope } from '@/core/state/react'
import type { Scope } from '@/core/state/scope'
import { ask } from '@/core/widgets/dialogs/ask'
import type { PermissionStatus } from '@/platform/permissions'
import { leadToSettings } from '@/presentation/common/permissions/lead_to_settings'
import { locate, type Position } from '@/presentation/features/cg/common/locate'

/** The app asks about the location only once after its start. Later, the page itself says what is missing. */
const askedProvider = valueProvider(false)

async function explain(page: Page, permission: PermissionStatus): Promise<void> {
  if (permission === 'permanentlyDenied') return // the caregiver has just been shown the way to the settings
  const wantsSettings = await ask(page, {
    title: '未开启位置服务', text: '请开启位置服务以获取附近订单', yes: '去开启', no: '取消', upright: true,
  }, { as: 'question', cause: 'location' })
  if (wantsSettings) await leadToSettings()
}

/** Where the device is now, or `null`. */
export function findPosition(page: Page, scope: Scope): Promise<Position | null> {
  const mayAsk = !scope.read(askedProvider)
  scope.set(askedProvider, true)
  return locate(page, scope, mayAsk ? explain : undefined)
}

export function useFindPosition(): () => Promise<Position | null> {
  const page = usePage()
  const scope = useScope()
  return () => findPosition(page, scope)
}
