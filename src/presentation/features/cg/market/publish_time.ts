const HOUR = 60
const DAY = 24 * HOUR

/** How long ago an order was published. */
export function getPublishTime(minutes: number | null): string {
  if (minutes === null) return ''
  if (minutes < HOUR) return `${minutes}分钟之前`
  if (minutes <= DAY) return `${Math.floor(minutes / HOUR)}小时之前`
  return `${Math.floor(minutes / DAY)}天之前`
}
