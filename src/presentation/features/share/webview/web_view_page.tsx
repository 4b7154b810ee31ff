import { usePage } from '@/core/navigation/page'
import { Notice } from '@/core/widgets/notice/notice'
import { WebView, webAddressOf } from '@/core/widgets/web_view/web_view'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import type { RouteArgs } from '@/presentation/routes'
import LinkOff from '~icons/material-symbols/link-off-rounded'

import styles from './web_view_page.module.css'

/** A web page inside the app, such as an agreement. */
export function WebViewPage({ url, title }: RouteArgs<'webview'>) {
  const page = usePage()
  const address = webAddressOf(url)
  return (
    <QVScaffold title={title} scrollable={false}>
      {address
        ? <WebView className={styles.wide} address={address} title={title} />
        : <Notice icon={LinkOff} action="返回" onAction={() => page.back()}>这个网页的地址有误，无法打开</Notice>}
    </QVScaffold>
  )
}
