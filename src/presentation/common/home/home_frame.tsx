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
  /** Stands on the banner, whatever the server says. */
  promise?: ReactNode
  /** The cards of the home record; there are none before that is here. */
  children: ReactNode
}

/** The first tab of a role, which also looks after what each visit to the app should bring up. */
export function HomeFrame({ tab, home, onArrive, onRetry, promise, children, ...toolbar }: Props) {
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
        <Banner picture={home.data?.backgroundImageUrl || null} hasWords={Boolean(promise)} />
        <div>{promise}</div>
      </div>
      {!home.data && !hasFailed && <Coming />}
      {children}
      {hasFailed && <Card><LoadFailure error={home.error} onRetry={onRetry} /></Card>}
    </TabPage>
  )
}

/** The platform's picture covers the usual one as soon as all of it is there. */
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
