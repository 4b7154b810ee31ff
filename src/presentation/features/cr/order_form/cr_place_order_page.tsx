import { type ComponentType, useEffect, useRef } from 'react'

import { useBackQuestion, usePage } from '@/core/navigation/page'
import { useNotifier, useWatch } from '@/core/state/react'
import { ask } from '@/core/widgets/dialogs/ask'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { ServiceType } from '@/domain/service_type'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'

import { CrAncillaryWidget } from './ancillary_section'
import { CrBenefitsWidget } from './benefits_card'
import { CrCareReceiverMoreWidget } from './care_receiver_more_section'
import { CrCareReceiverWidget } from './care_receiver_section'
import styles from './cr_place_order_page.module.css'
import { CrDailyActivityWidget, CrDailyCareWidget } from './daily_needs_sections'
import { CrDailyPeriodWidget } from './daily_period_section'
import { CrDailyServiceTypeWidget } from './daily_service_type_section'
import { CrDiscountWidget } from './discount_card'
import { CrHospitalWidget } from './hospital_section'
import { CrInspectionInfoWidget } from './inspection_section'
import { isConfirmed } from './order_body'
import { crPlaceOrderProvider, orderInfoProvider, servingCitiesProvider } from './order_form_providers'
import { type Section, sectionsOf } from './order_sections'
import { CrPaymentWidget } from './payment_section'
import { CrPickUpDropOffWidget } from './pick_up_drop_off_section'
import { CrRegistionWidget } from './registration_section'
import { CrReportUploadWidget } from './report_upload_section'
import { CrServiceDateWidget } from './service_date_section'
import { CrServiceDaysWidget } from './service_days_section'
import { CrSubjectWidget } from './subject_section'
import { SubmitBar } from './submit_bar'
import { CrSurgeryInfoWidget } from './surgery_section'
import { CrTotalWidget } from './total_card'
import { useOrderSubmit } from './use_order_submit'

const cards: Record<Section, ComponentType> = {
  pickUpDropOff: CrPickUpDropOffWidget,
  dailyServiceType: CrDailyServiceTypeWidget,
  careReceiver: CrCareReceiverWidget,
  registration: CrRegistionWidget,
  hospital: CrHospitalWidget,
  subject: CrSubjectWidget,
  surgery: CrSurgeryInfoWidget,
  careReceiverMore: CrCareReceiverMoreWidget,
  dailyCare: CrDailyCareWidget,
  dailyActivity: CrDailyActivityWidget,
  dailyPeriod: CrDailyPeriodWidget,
  serviceDate: CrServiceDateWidget,
  serviceDays: CrServiceDaysWidget,
  ancillary: CrAncillaryWidget,
  inspection: CrInspectionInfoWidget,
  reportUpload: CrReportUploadWidget,
  payment: CrPaymentWidget,
}

/** Where a care receiver books one service, section by section. */
export function CrPlaceOrderPage() {
  const page = usePage()
  const cities = useNotifier(servingCitiesProvider)
  const info = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo)
  const isComplete = useWatch(crPlaceOrderProvider, isConfirmed)
  const isOrdered = useWatch(crPlaceOrderProvider, ({ orderId }) => orderId !== null)
  const isLeaving = useRef(false)
  const [isBusy, submit] = useOrderSubmit(isLeaving)
  useEffect(() => void cities.load(), [cities])

  const leave = async () => {
    isLeaving.current = true
    if (await ask(page, { title: '提示', text: '您即将完成下单操作，确认退出吗？', yes: '确认', no: '取消' })) page.close()
    isLeaving.current = false
  }
  useBackQuestion(info && !isOrdered ? leave : null)
  return (
    <QVScaffold title={info?.serviceName ?? ''} foot={isComplete && <SubmitBar isBusy={isBusy} onSubmit={submit} />}>
      <LoadedView of={orderInfoProvider}>
        {() => (
          <div inert={isBusy}>
            {sectionsOf(info).map((section) => {
              const Card = cards[section]
              return <Card key={section} />
            })}
            {isComplete && (
              <div className={styles.end}>
                {ServiceType.fromId(info?.serviceId)?.takesDiscount && <CrDiscountWidget />}
                <CrBenefitsWidget />
                <CrTotalWidget />
              </div>
            )}
          </div>
        )}
      </LoadedView>
    </QVScaffold>
  )
}
