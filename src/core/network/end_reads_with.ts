let current: AbortSignal | undefined

/** Ends with `signal` every GET request that `readAtOnce` makes before its first `await`. Later requests go on. */
export function endReadsWith<T>(signal: AbortSignal, readAtOnce: () => T): T {
  const outer = current
  current = signal
  try {
    return readAtOnce()
  } finally {
    current = outer
  }
}

/** The signal that ends a GET request that begins now. */
export const signalForReads = (): AbortSignal | undefined => current
