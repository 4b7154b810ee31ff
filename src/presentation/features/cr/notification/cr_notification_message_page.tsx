import { notifierProvider } from '@/core/state/provider'
import { crNotificationMessageRepositoryProvider } from '@/data/cr/notification/cr_notification_message_repository'
import { NotificationMessageBox } from '@/presentation/common/notification/notification_message_box'
import { notificationMessages } from '@/presentation/common/notification/notification_messages'

/** Loaded anew at every visit. */
const messagesProvider = notifierProvider((ref) => {
  const repository = ref.watch(crNotificationMessageRepositoryProvider)
  return notificationMessages(() => repository.getCRNotificationMessage())
}, { autoDispose: true })

export const CrNotificationMessagePage = () => <NotificationMessageBox messages={messagesProvider} />
