/**
 * Prints while the app is developed; a release build prints nothing. A message names what happened, never the content
 * of a request or an answer, nor anything that tells who a person is.
 */
const printer = (level: 'debug' | 'info' | 'warn' | 'error') => (message: string): void => {
  if (import.meta.env?.DEV) console[level](message)
}

export const QLogger = { d: printer('debug'), i: printer('info'), w: printer('warn'), e: printer('error') }
