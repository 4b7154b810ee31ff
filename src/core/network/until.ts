let current: AbortSignal | undefined

/** What `start` reads from the servers, at once and not after an `await`, ends with `signal`. */
export function until<T>(signal: AbortSignal, start: () => T): T {
  const outer = current
  current = signal
  try {
    return start()
  } finally {
    current = outer
  }
}

/** When the read that begins now is to end at the latest. */
export const endOfReads = (): AbortSignal | undefined => current
