import { decimal, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

/** A caregiver in short. */
export type CgMineResponse = Read<typeof CgMineResponse>
export const CgMineResponse = record({
  name: optional(text),
  signature: optional(text),
  avatar: optional(text),
  /** The `level` of a `CgLevel`. */
  cg_level: optional(whole),
  star: optional(decimal),
})
