/** A moment some days ago, or ahead when negative, as the servers write it: China's time, without a zone. */
export function daysAgo(days: number, time = '09:00:00'): string {
  const date = new Date(Date.now() - days * 86_400_000).toLocaleDateString('sv-SE', { timeZone: 'Asia/Shanghai' })
  return `${date}T${time}`
}
