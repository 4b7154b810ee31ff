import { usePage } from '@/core/navigation/page'
import { useListen, useNotifier, useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { ServiceItem } from '@/data/share/service/service_records'
import { QVServiceSection } from '@/presentation/common/catalogue/qv_service_section'
import { HomeFrame } from '@/presentation/common/home/home_frame'
import { HomeWallet } from '@/presentation/common/home/home_wallet'
import { Slogan } from '@/presentation/common/home/slogan'
import { showEmergencyCall } from '@/presentation/common/order/emergency_call_dialog'
import { crHomePushProvider } from '@/presentation/common/order/push_message_providers'
import { crHomeProvider } from '@/presentation/features/cr/common/cr_home_notifier'
import { crMineProvider } from '@/presentation/features/cr/common/cr_mine_provider'
import { routes } from '@/presentation/routes'
import EmergencyIcon from '~icons/material-symbols/e911-emergency-rounded'

import { CRHealthWidget } from './cr_health_widget'
import styles from './cr_home_page.module.css'
import { CRRecentOrderWidget } from './cr_recent_order_widget'

/** The first tab of a care receiver, with the emergency button in view from the start. */
export function CrHomePage() {
  const page = usePage()
  const home = useNotifier(crHomeProvider)
  const mine = useNotifier(crMineProvider)
  const record = useWatch(crHomeProvider)
  const person = useWatch(crMineProvider, ({ data }) => data)

  const load = (how?: { toast: boolean }) => Promise.all([home.load(how), home.checkOrderProgress()])
  useListen(crHomePushProvider, (message) => {
    if (!message) return
    home.handlePushMessage(message)
    void load()
  })

  const { data } = record
  const services = data?.service?.list?.map(({ id, title, content, imageUrl }) =>
    ServiceItem.read({ id, name: title, short_description: content, image_url: imageUrl })) ?? []
  return (
    <HomeFrame
      tab="cr_home"
      home={record}
      onArrive={(how) => Promise.all([load(how), mine.load(how)])}
      onRetry={() => void home.load()}
      person={person}
      nobody="用户"
      onMessages={() => void page.push(routes.cr_notification_message.at())}
      slogan={<Slogan />}
    >
      {data && <CRHealthWidget health={data.myHealth} />}
      <BaseButton wide className={styles.emergency} onPressed={() => void showEmergencyCall(page)}>
        <EmergencyIcon aria-hidden />紧急呼叫
      </BaseButton>
      {services.length > 0 && <QVServiceSection services={services} onMore={() => page.go(routes.cr_service.at())} />}
      {data && <CRRecentOrderWidget order={data.recentOrder} />}
      {data && (
        <HomeWallet
          wallet={data.myWallet}
          missing="未绑定付款方式"
          consequence="无付款方式将无法下单"
          onBills={() => void page.push(routes.cr_order_bills.at())}
          onWallet={() => void page.push(routes.cr_my_wallet.at())}
        />
      )}
    </HomeFrame>
  )
}
