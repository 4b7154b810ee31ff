import { usePage, usePageVisibility } from '@/core/navigation/page'
import { useNotifier, useScope, useWatch } from '@/core/state/react'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { QVServiceSection } from '@/presentation/common/catalogue/qv_service_section'
import { serviceProvider } from '@/presentation/common/catalogue/service_providers'
import { QVMainToolbar } from '@/presentation/common/catalogue/service_toolbars'
import banner from '@/presentation/common/home/ic_quvo_main_banner.svg'
import { Slogan } from '@/presentation/common/home/slogan'
import { checkAndShowUpdateDialog } from '@/presentation/common/update/share_update_helper'
import { TabPage } from '@/presentation/frame/layout/tab_page'
import { useTabLoad } from '@/presentation/frame/shell/use_tab_load'
import { useChosenRole } from '@/presentation/frame/theme/use_chosen_role'
import { routes } from '@/presentation/routes'

import styles from './guest_home_page.module.css'

export function GuestHomePage() {
  const page = usePage()
  const scope = useScope()
  const catalogue = useNotifier(serviceProvider)
  const services = useWatch(serviceProvider, ({ data }) => data?.items ?? [])
  const isComing = useWatch(serviceProvider, ({ data, state }) => !data && state !== 'error')
  const setRole = useChosenRole()
  // A person who comes back to this page has given up signing in.
  usePageVisibility({ onResume: () => setRole('guest') })
  useTabLoad('guest_home', async () => {
    await catalogue.load({ toast: true })
    void checkAndShowUpdateDialog(page, scope)
  })

  const openServices = () => page.go(routes.guest_service.at())
  return (
    <TabPage bar={<QVMainToolbar />}>
      <div className={styles.banner}>
        <img src={banner} alt="" />
        <Slogan className={styles.slogan} />
      </div>
      {services.length > 0 && <QVServiceSection services={services} onMore={openServices} />}
      {isComing && <div className={styles.coming} />}
      <BaseOutlinedButton wide className={styles.book} onPressed={openServices}>预约服务</BaseOutlinedButton>
    </TabPage>
  )
}
