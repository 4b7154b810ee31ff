import { markTold } from './tell_failure'

/** For what people are told, such as whether a change was carried out: longer than one call takes on a bad line. */
export const LONG_MS = 8000

/**
 * Reads what only makes certain of something, before a change or after its answer got lost. Nobody waits long for that:
 * when it fails, or takes more than a few seconds, it gives nothing, and the caller goes on without.
 */
export const look = <T>(read: () => Promise<T>, patience = 5000): Promise<T | void> =>
  Promise.race([read().catch(markTold), new Promise<void>((end) => setTimeout(end, patience))])
