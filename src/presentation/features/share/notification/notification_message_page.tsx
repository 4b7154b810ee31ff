import { PagedList } from '@/core/state/paged_list'
import { notifierProvider } from '@/core/state/provider'
import { Notice } from '@/core/widgets/notice/notice'
import { PagedListView } from '@/core/widgets/paged_list/paged_list_view'
import { notificationMessageRepositoryProvider } from '@/data/share/notification/notification_message_repository'
import type { NotificationMessageBean } from '@/data/share/notification/notification_records'
import { isPushOffered } from '@/platform/push'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import Mail from '~icons/material-symbols/mail-outline-rounded'

import { NotificationMessageItem } from './notification_message_item'
import styles from './notification_message_page.module.css'

/** Loaded anew at every visit; the server hands out all messages at once. */
const messagesProvider = notifierProvider((ref) => {
  const repository = ref.watch(notificationMessageRepositoryProvider)
  return new PagedList<NotificationMessageBean>({
    load: async () => ({ items: await repository.getNotificationMessages(), hasMore: false }),
    keyOf: ({ id }) => id,
    filter: null,
  })
}, { autoDispose: true })

/** The platform's messages to the signed-in person. */
export const NotificationMessagePage = () => (
  <QVScaffold title="消息盒子" scrollable={false}>
    {!isPushOffered && <p className={styles.hint}>新消息提醒只能在安卓应用中使用</p>}
    <PagedListView list={messagesProvider} empty={<Notice icon={Mail}>暂无消息</Notice>}>
      {(message) => <NotificationMessageItem message={message} />}
    </PagedListView>
  </QVScaffold>
)
