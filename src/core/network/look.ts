import { markTold } from './tell_failure'

const PATIENCE_MS = 5000

/**
 * Reads what only makes certain of something, before a change or after its answer got lost. Nobody waits long for that:
 * when it fails, or takes more than a few seconds, it gives nothing, and whoever asked goes on without.
 */
export const look = <T>(read: () => Promise<T>): Promise<T | void> =>
  Promise.race([read().catch(markTold), new Promise<void>((end) => setTimeout(end, PATIENCE_MS))])
