import type { Pages } from './lazy_page'

/** What a caregiver opens. */
export const cgPages: Pages = {}
