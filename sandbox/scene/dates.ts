const CHINA = 8 * 3_600_000

/** A moment as the servers write it: China's time, without a zone. */
export const written = (moment: Date) => new Date(moment.getTime() + CHINA).toISOString().slice(0, 19)

export const now = () => written(new Date())

/** A moment some days ago, or ahead when negative. */
export const daysAgo = (days: number, time = '09:00:00') =>
  `${written(new Date(Date.now() - days * 86_400_000)).slice(0, 10)}T${time}`
