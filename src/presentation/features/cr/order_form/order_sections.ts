import type { CrOrderInfoResponse } from '@/data/cr/order/cr_order_info_records'
import { ServiceType } from '@/domain/service_type'

/** What a form asks for, one after the other; each has its card. */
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

/** What tells of somebody's health, and is not another person's. */
export const aboutHealth: readonly Section[] =
  ['subject', 'surgery', 'careReceiverMore', 'dailyCare', 'inspection', 'reportUpload']

/** Where there is no choice of places, nobody is asked for one. */
export function sectionsOf(info: CrOrderInfoResponse | null): readonly Section[] {
  const service = ServiceType.fromId(info?.serviceId)
  if (!service) return []
  return sections[service.name].filter((section) => section !== 'dailyServiceType' || info?.dailyServiceType?.length)
}
