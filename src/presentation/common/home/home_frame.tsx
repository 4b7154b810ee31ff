import { type ReactNode, useState } from 'react'

import { usePage, useSeenAgain } from '@/core/navigation/page'
import type { Loaded } from '@/core/state/load_notifier'
import { useNotifier, useScope } from '@/core/state/react'
import { classNames } from '@/core/widgets/class_names'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadFailure } from '@/core/widgets/notice/notice'
import { OnlyHeard } from '@/core/widgets/only_heard'
import { pushNotifierProvider } from '@/data/share/push/push_notifier'
import { checkAndShowUpdateDialog } from '@/presentation/common/update/share_update_helper'
import { Card } from '@/presentation/frame/card/card'
import { TabPage } from '@/presentation/frame/layout/tab_page'
import { useTabLoad } from '@/presentation/frame/shell/use_tab_load'

import { askForNotifications } from './ask_for_notifications'
import styles from './home_frame.module.css'
import { HomeToolbar, type HomeToolbarProps } from './home_toolbar'
import banner from './ic_quvo_main_banner.svg'

interface Props extends HomeToolbarProps {
  tab: 'cr_home' | 'cg_home'
  home: Loaded<{ readonly backgroundImageUrl: string | null }>
  /** Loads all that the home shows and the app has to know. */
  onArrive: (how?: { toast: boolean }) => Promise<unknown>
  onRetry: () => void
  /** Stands on the banner, also before the server has answered. */
  slogan?: ReactNode
  /** The cards. Those that show the home record are missing until it is there. */
  children: ReactNode
}

/** The first tab of a role. It also registers the phone for messages, offers an update and asks for notifications. */
export function HomeFrame({ tab, home, onArrive, onRetry, slogan, children, ...toolbar }: Props) {
  const page = usePage()
  const scope = useScope()
  const device = useNotifier(pushNotifierProvider)
  useTabLoad(tab, async () => {
    void device.registerDevice()
    await onArrive({ toast: home.data !== null })
    void checkAndShowUpdateDialog(page, scope).then(() => askForNotifications(page, scope))
  })
  useSeenAgain(() => {
    void device.registerDevice()
    return onArrive()
  })
  const hasFailed = !home.data && home.state === 'error'
  return (
    <TabPage bar={<HomeToolbar {...toolbar} />}>
      <OnlyHeard as="h1">首页</OnlyHeard>
      <div className={styles.head}>
        <Banner picture={home.data?.backgroundImageUrl || null} hasWords={Boolean(slogan)} />
        <div>{slogan}</div>
      </div>
      {!home.data && !hasFailed && <Coming />}
      {children}
      {hasFailed && <Card><LoadFailure error={home.error} onRetry={onRetry} /></Card>}
    </TabPage>
  )
}

/** The platform's picture covers our own one as soon as it has loaded completely. */
function Banner({ picture, hasWords }: { picture: string | null; hasWords: boolean }) {
  const [loaded, setLoaded] = useState<string | null>(null)
  return (
    <>
      <img src={banner} alt="" />
      {picture && <img src={picture} alt="" hidden={picture !== loaded} onLoad={() => setLoaded(picture)} />}
      {picture && picture === loaded && <div className={classNames(styles.shade, hasWords && styles.wide)} />}
    </>
  )
}
