import { addDays, formatDate } from '@/core/utils/date_utils'
import { list, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'
import { TimeFilter } from '@/domain/time_filter'

/** A service by which orders and bills can be narrowed. */
export type ServiceKind = Read<typeof ServiceKind>
const ServiceKind = record({ service_name: text, service_type: whole })

export const CrServiceTypeResponse = record({ type_list: list(ServiceKind) })

/** What a person looks for among their orders or bills; service 0 stands for all. */
export interface HistoryFilter {
  readonly serviceType: number
  readonly time: TimeFilter
}

export const everything: HistoryFilter = { serviceType: 0, time: TimeFilter.all }

/** The first and the last day that a filter lets through, as the servers read them. */
export function daysOf({ time }: HistoryFilter, now = new Date()): { start?: string; end?: string } {
  if (!time.days) return {}
  return { start: formatDate(addDays(now, 1 - time.days), 'yyyyMMdd'), end: formatDate(now, 'yyyyMMdd') }
}
