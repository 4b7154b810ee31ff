import { markTold } from './tell_failure'

/** Longer than one call takes on a bad line. */
export const LONG_MS = 8000

/**
 * Reads from a server only to make sure of something, before a change or after its answer got lost. People must not wait
 * long for that: if it fails or takes more than `patience` ms, the answer is `undefined`, and the caller goes on without.
 */
export const look = <T>(read: () => Promise<T>, patience = LONG_MS): Promise<T | void> =>
  Promise.race([read().catch(markTold), new Promise<void>((end) => setTimeout(end, patience))])
