let current: AbortSignal | undefined

/** What `readAtOnce` asks the servers before its first `await` ends with `signal`. What comes later goes on. */
export function until<T>(signal: AbortSignal, readAtOnce: () => T): T {
  const outer = current
  current = signal
  try {
    return readAtOnce()
  } finally {
    current = outer
  }
}

/** When the read that begins now is to end at the latest. */
export const endOfReads = (): AbortSignal | undefined => current
