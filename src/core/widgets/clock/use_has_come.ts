import { useEffect, useState } from 'react'

const LOOK_AGAIN_MS = 5000

/** Whether a time has come, kept up to date while the page is open. `true` without a time: there is nothing to wait for. */
export function useHasCome(time: Date | null): boolean {
  const [now, setNow] = useState(Date.now)
  const hasCome = now >= (time?.getTime() ?? 0)
  useEffect(() => {
    if (hasCome) return
    const timer = setInterval(() => setNow(Date.now()), LOOK_AGAIN_MS)
    return () => clearInterval(timer)
  }, [hasCome])
  return hasCome
}
