/**
 * Prints while the app is developed; a release build prints nothing. A message names what happened, never the content
 * of a request or an answer, nor anything that tells who a person is.
 */
const printer = (level: 'debug' | 'info' | 'warn' | 'error') => (message: string): void => {
  if (import.meta.env?.DEV) console[level](message)
}

export const QLogger = { d: printer('debug'), i: printer('info'), w: printer('warn'), e: printer('error') }

/** As much of an error as may be printed when its own words could quote a person, a server or a payload. */
export const nameOf = (error: unknown): string => (error instanceof Error ? error.name : typeof error)
