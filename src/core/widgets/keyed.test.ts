import { expect, it } from 'vitest'

import { keyed } from './keyed'

it('gives every item a key of its own, which stays its own when others go', () => {
  const keysOf = (...ids: (number | null)[]) => keyed(ids, (id) => id).map(([key]) => key)
  const keys = keysOf(1, 2, 2, null, null, 3)
  expect(new Set(keys).size).toBe(6)
  expect(keysOf(2, 3)).toEqual([keys[1], keys[5]])
})
