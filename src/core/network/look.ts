import { markTold } from './tell_failure'

/** Longer than one call takes on a bad line. */
export const LONG_MS = 8000

/**
 * Reads what only makes certain of something, before a change or after its answer got lost. Nobody waits long for that:
 * when it fails, or takes more than a few seconds, it gives nothing, and the caller goes on without.
 */
export const look = <T>(read: () => Promise<T>, patience = LONG_MS): Promise<T | void> =>
  Promise.race([read().catch(markTold), new Promise<void>((end) => setTimeout(end, patience))])
