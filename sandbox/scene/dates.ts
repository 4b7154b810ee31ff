import { formatDate } from '@/core/utils/date_utils'

/** A moment as the servers write it: China's time, without a zone. */
export const written = (moment: Date) => formatDate(moment, 'yyyy-MM-ddTHH:mm:ss')

export const now = () => written(new Date())

/** A moment some days ago, or ahead when negative. */
export const daysAgo = (days: number, time = '09:00:00') =>
  `${written(new Date(Date.now() - days * 86_400_000)).slice(0, 10)}T${time}`
