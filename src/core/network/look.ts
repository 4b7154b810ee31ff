import { markTold } from './tell_failure'

/** For what can't be made up for later, such as whether a change that counts only once was carried out. */
export const LONG_MS = 15_000

/**
 * Reads what only makes certain of something, before a change or after its answer got lost. Nobody waits long for that:
 * when it fails, or takes more than a few seconds, it gives nothing, and whoever asked goes on without.
 */
export const look = <T>(read: () => Promise<T>, patience = 5000): Promise<T | void> =>
  Promise.race([read().catch(markTold), new Promise<void>((end) => setTimeout(end, patience))])
