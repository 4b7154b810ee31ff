import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useListen, useNotifier, useScope, useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { LoadFailure } from '@/core/widgets/notice/notice'
import { pushNotifierProvider } from '@/data/share/push/push_notifier'
import { ServiceItem } from '@/data/share/service/service_records'
import { openAnywhere } from '@/platform/url_launcher'
import { QVServiceSection } from '@/presentation/common/catalogue/qv_service_section'
import { askForNotifications } from '@/presentation/common/home/ask_for_notifications'
import { HomeToolbar } from '@/presentation/common/home/home_toolbar'
import banner from '@/presentation/common/home/ic_quvo_main_banner.svg'
import { EmergencyCallDialog } from '@/presentation/common/order/emergency_call_dialog'
import { crHomePushProvider } from '@/presentation/common/order/push_message_providers'
import { checkAndShowUpdateDialog } from '@/presentation/common/update/share_update_helper'
import { crHomeProvider } from '@/presentation/features/cr/common/cr_home_notifier'
import { crMineProvider } from '@/presentation/features/cr/common/cr_mine_provider'
import { useTabLoad } from '@/presentation/frame/shell/use_tab_load'
import { routes } from '@/presentation/routes'
import EmergencyIcon from '~icons/material-symbols/e911-emergency-rounded'

import { CRHealthWidget } from './cr_health_widget'
import styles from './cr_home_page.module.css'
import { CRMyWalletWidget } from './cr_my_wallet_widget'
import { CRRecentOrderWidget } from './cr_recent_order_widget'

/** As long as a sentence takes to read for somebody who needs help. */
const NOTICE = { duration: 4000 }

/** The platform's picture covers the usual one as soon as all of it is there. */
function Banner({ picture }: { picture: string | null }) {
  const [loaded, setLoaded] = useState<string | null>(null)
  return (
    <div className={styles.banner}>
      <img src={banner} alt="" />
      {picture && <img src={picture} alt="" hidden={picture !== loaded} onLoad={() => setLoaded(picture)} />}
    </div>
  )
}

/** Where a care receiver arrives: help first, then what is due. */
export function CrHomePage() {
  const page = usePage()
  const scope = useScope()
  const home = useNotifier(crHomeProvider)
  const mine = useNotifier(crMineProvider)
  const device = useNotifier(pushNotifierProvider)
  const { data, error, state } = useWatch(crHomeProvider)
  const person = useWatch(crMineProvider, ({ data }) => data)

  useTabLoad('cr_home', async () => {
    void device.registerDevice()
    await Promise.all([home.load(), home.checkOrderProgress(), mine.load()])
    void checkAndShowUpdateDialog(page, scope).then(() => askForNotifications(page, scope))
  })
  useListen(crHomePushProvider, (message) => {
    if (!message) return
    home.handlePushMessage(message)
    void home.load()
    void home.checkOrderProgress()
  })

  const callForHelp = async () => {
    if (!await openAnywhere('tel:120')) UIHelpers.showToast('无法打开拨号应用', NOTICE)
  }
  const showEmergencyDialog = () => void page.showDialog((dialog) => (
    <EmergencyCallDialog dialog={dialog} countdownSeconds={10} onCall={() => void callForHelp()} />
  ), { outside: false })

  const hasFailed = !data && state === 'error'
  const services = data?.service?.list?.map(({ id, title, content, imageUrl }) =>
    ServiceItem.read({ id, name: title, short_description: content, image_url: imageUrl })) ?? []
  return (
    <div className={styles.page}>
      <HomeToolbar person={person} onMessages={() => void page.push(routes.cr_notification_message.at())} />
      <main className={styles.content}>
        <header className={styles.header}>
          <Banner picture={data?.backgroundImageUrl || null} />
          <p className={styles.promise}>{'家人信得过的专业照护者\n尽心完成家人的职责'}</p>
          {data && <CRHealthWidget health={data.myHealth} />}
          {!data && !hasFailed && <div className={styles.coming} />}
        </header>
        <BaseButton wide className={styles.emergency} onPressed={showEmergencyDialog}>
          <EmergencyIcon aria-hidden />紧急呼叫
        </BaseButton>
        {services.length > 0 && <QVServiceSection services={services} onMore={() => page.go(routes.cr_service.at())} />}
        {data && <CRRecentOrderWidget order={data.recentOrder} />}
        {data && <CRMyWalletWidget wallet={data.myWallet} />}
        {hasFailed && <LoadFailure error={error} onRetry={() => void home.load()} />}
      </main>
    </div>
  )
}
