import type { Page } from '@/core/navigation/navigator'
import { type ProviderScope, valueProvider } from '@/core/state/provider'
import { ask } from '@/core/widgets/dialogs/ask'
import { permissionStatus, requestPermission } from '@/platform/permissions'

/** Whether the person has answered the question. Then it isn't asked again until the app is started anew. */
export const notificationPermissionRequestedProvider = valueProvider(false)

/** Says what notifications are for before the system asks; does nothing once the system has an answer. */
export async function askForNotifications(page: Page, scope: ProviderScope): Promise<void> {
  if (scope.read(notificationPermissionRequestedProvider)) return
  if (await permissionStatus('notifications') !== 'notAsked') return
  const agreed = await ask(page, {
    title: '为了向您提供更好的服务，我们需要获取以下权限和信息，系统将以弹窗提示征求您的授权',
    text: '通知\n经授权，我们可以向您发送必要的消息通知。',
    yes: '同意',
    no: '不同意',
  }, { as: 'question', cause: 'notifications', outside: false })
  if (agreed === undefined) return
  scope.set(notificationPermissionRequestedProvider, true)
  if (agreed) await requestPermission('notifications')
}
