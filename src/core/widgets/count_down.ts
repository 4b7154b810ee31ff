/**
 * Calls `tell` with the seconds that are left, from one below `seconds` down to 0. Returns the function that stops it. It
 * follows the clock: a phone that slept in between does not lengthen the wait.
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
