import type { CrOrderInfoResponse } from '@/data/cr/order/cr_order_info_records'
import { ServiceType } from '@/domain/service_type'

/** The sections of the order forms. Each has its own card. */
export type Section =
  | 'pickUpDropOff' | 'dailyServiceType' | 'careReceiver' | 'registration' | 'hospital' | 'subject' | 'surgery'
  | 'careReceiverMore' | 'dailyCare' | 'dailyActivity' | 'dailyPeriod' | 'serviceDate' | 'serviceDays' | 'ancillary'
  | 'inspection' | 'reportUpload' | 'payment'

const sections: Record<ServiceType['name'], readonly Section[]> = {
  accompanyMedical: [
    'pickUpDropOff', 'careReceiver', 'registration', 'hospital', 'subject', 'dailyPeriod', 'serviceDate', 'ancillary', 'payment',
  ],
  respiteService: [
    'dailyServiceType', 'careReceiver', 'careReceiverMore', 'dailyCare', 'dailyActivity', 'dailyPeriod', 'serviceDays',
    'reportUpload', 'payment',
  ],
  bathingAssistance: ['careReceiver', 'dailyPeriod', 'serviceDate', 'ancillary', 'payment'],
  postoperativeCare: [
    'dailyServiceType', 'careReceiver', 'surgery', 'careReceiverMore', 'dailyCare', 'dailyPeriod', 'serviceDays', 'payment',
  ],
  homeVisitCheckup: ['careReceiver', 'serviceDate', 'inspection', 'payment'],
}

/** If the order is for another person than before, these may be wrong. */
export const healthSections: readonly Section[] =
  ['subject', 'surgery', 'careReceiverMore', 'dailyCare', 'inspection', 'reportUpload']

/** The sections of a form, in order. If the server offers no choice between home and hospital, nobody is asked for it. */
export function sectionsOf(info: CrOrderInfoResponse | null): readonly Section[] {
  const service = ServiceType.fromId(info?.serviceId)
  if (!service) return []
  return sections[service.name].filter((section) => section !== 'dailyServiceType' || info?.dailyServiceType?.length)
}
