import { useState } from 'react'

import { useNotifier, useWatch } from '@/core/state/react'
import { keyed } from '@/core/widgets/keyed'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadFailure, Notice } from '@/core/widgets/notice/notice'
import { NextPage } from '@/core/widgets/paged_list/next_page'
import { Card } from '@/presentation/frame/card/card'
import { TabPage } from '@/presentation/frame/layout/tab_page'
import { useTabLoad } from '@/presentation/frame/shell/use_tab_load'
import ServiceIcon from '~icons/material-symbols/design-services-outline-rounded'

import { ServiceItemCard } from './service_item_card'
import { serviceProvider } from './service_providers'
import { QVServiceToolbar } from './service_toolbars'

/** This many services are drawn at first, and as many more each time that the person comes near the end of the list. */
const AT_ONCE = 10

/** The whole catalogue as a tab, for guests and for care receivers. */
export function ServiceTab({ userRole }: { userRole: 'guest' | 'cr' }) {
  const catalogue = useNotifier(serviceProvider)
  const reload = useTabLoad(`${userRole}_service`, () => catalogue.load())
  return <TabPage bar={<QVServiceToolbar userRole={userRole} />}><Catalogue onReload={reload} /></TabPage>
}

function Catalogue({ onReload }: { onReload: () => void }) {
  const { data, error, state } = useWatch(serviceProvider)
  const services = data?.items ?? []
  const [drawn, setDrawn] = useState(AT_ONCE)
  if (state === 'error') return <LoadFailure error={error} onRetry={onReload} />
  if (!data) return <Coming />
  if (!services.length) return <Notice icon={ServiceIcon}>暂时没有可预约的服务</Notice>
  return (
    <>
      <Card>
        {keyed(services.slice(0, drawn), ({ id }) => id).map(([key, service]) => <ServiceItemCard key={key} service={service} />)}
      </Card>
      {drawn < services.length && <NextPage key={drawn} onNear={() => setDrawn(drawn + AT_ONCE)} />}
    </>
  )
}
