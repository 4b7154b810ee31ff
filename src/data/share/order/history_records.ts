import { addDays, formatDate } from '@/core/utils/date_utils'
import { list, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'
import { TimeFilter } from '@/domain/time_filter'

/** A service by which a person can filter their orders and bills. */
export type ServiceKind = Read<typeof ServiceKind>
const ServiceKind = record({ service_name: text, service_type: whole })

export const CrServiceTypeResponse = record({ type_list: list(ServiceKind) })

/** By what a person filters their orders or bills. `serviceType` 0 stands for all services. */
export interface HistoryFilter {
  readonly serviceType: number
  readonly time: TimeFilter
}

export const everything: HistoryFilter = { serviceType: 0, time: TimeFilter.all }

/** The first and the last day that a filter lets through, in the format of the servers. Both are absent for all times. */
export function daysOf({ time }: HistoryFilter, now = new Date()): { start?: string; end?: string } {
  if (!time.days) return {}
  return { start: formatDate(addDays(now, 1 - time.days), 'yyyyMMdd'), end: formatDate(now, 'yyyyMMdd') }
}
