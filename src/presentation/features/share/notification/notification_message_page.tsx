import type { PagedList } from '@/core/state/paged_list'
import type { NotifierProvider } from '@/core/state/provider'
import { Notice } from '@/core/widgets/notice/notice'
import { PagedListView } from '@/core/widgets/paged_list/paged_list_view'
import type { NotificationMessageBean } from '@/data/cr/notification/notification_records'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import CloudOff from '~icons/material-symbols/cloud-off-outline-rounded'
import Mail from '~icons/material-symbols/mail-outline-rounded'

import { NotificationMessageItem } from './notification_message_item'

const Failure = ({ onRetry }: { onRetry: () => void }) => (
  <Notice icon={CloudOff} action="重新加载" onAction={onRetry}>加载失败，请稍后重试</Notice>
)

/** The page of both roles with what the platform has to say. */
export function NotificationMessageBox({ messages }: { messages: NotifierProvider<PagedList<NotificationMessageBean>> }) {
  return (
    <QVScaffold title="消息盒子" scrollable={false}>
      <PagedListView
        list={messages}
        empty={<Notice icon={Mail}>暂无消息</Notice>}
        Failure={Failure}
      >
        {(message) => <NotificationMessageItem message={message} />}
      </PagedListView>
    </QVScaffold>
  )
}
