import { type ComponentType, useEffect } from 'react'

import { useBackQuestion, usePage } from '@/core/navigation/page'
import { useNotifier, useWatch } from '@/core/state/react'
import { ask } from '@/core/widgets/dialogs/ask'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'

import { CrCareReceiverWidget } from './care_receiver_section'
import { CrDailyPeriodWidget } from './daily_period_section'
import { crPlaceOrderProvider, orderInfoProvider, servingCitiesProvider } from './order_form_providers'
import { type Section, sectionsOf } from './order_sections'
import { CrPaymentWidget } from './payment_section'
import { CrServiceDateWidget } from './service_date_section'

const cards: Partial<Record<Section, ComponentType>> = {
  careReceiver: CrCareReceiverWidget,
  dailyPeriod: CrDailyPeriodWidget,
  serviceDate: CrServiceDateWidget,
  payment: CrPaymentWidget,
}

/** Where a care receiver books one service, section by section. */
export function CrPlaceOrderPage() {
  const page = usePage()
  const cities = useNotifier(servingCitiesProvider)
  const info = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo)
  useEffect(() => void cities.load(), [cities])

  const leave = async () => {
    if (await ask(page, { title: '提示', text: '您即将完成下单操作，确认退出吗？', yes: '确认', no: '取消' })) page.close()
  }
  useBackQuestion(info && leave)
  return (
    <QVScaffold title={info?.serviceName ?? ''}>
      <LoadedView of={orderInfoProvider}>
        {() => sectionsOf(info).map((section) => {
          const Card = cards[section]
          return Card && <Card key={section} />
        })}
      </LoadedView>
    </QVScaffold>
  )
}
