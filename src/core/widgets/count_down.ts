/**
 * Tells the seconds that are left, from one below `seconds` down to 0, and answers how to stop. It follows the clock:
 * a phone that slept in between does not lengthen the wait.
 */
export function countDown(seconds: number, tell: (left: number) => void): () => void {
  const end = Date.now() + seconds * 1000
  let left = seconds
  const timer = setInterval(() => {
    left = Math.max(0, Math.min(left - 1, Math.round((end - Date.now()) / 1000)))
    if (left === 0) clearInterval(timer)
    tell(left)
  }, 1000)
  return () => clearInterval(timer)
}

/** A tick this late tells that the phone slept. */
const ASLEEP_MS = 3000

/**
 * The same for what happens by itself at the end. It takes that many seconds on end in which somebody can see it and say
 * no: whoever comes back to it, or wakes the phone, has all of them again.
 */
export function countDownSeen(seconds: number, isSeen: () => boolean, tell: (left: number) => void): () => void {
  let left = seconds
  let last = Date.now()
  const timer = setInterval(() => {
    const now = Date.now()
    left = isSeen() && Math.abs(now - last) < ASLEEP_MS ? left - 1 : seconds
    last = now
    if (left === 0) clearInterval(timer)
    tell(left)
  }, 1000)
  return () => clearInterval(timer)
}
