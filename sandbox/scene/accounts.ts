import { scryptSync } from 'node:crypto'

/** One person, who may be a care receiver, a caregiver or both. */
export interface Account {
  uuid: string
  /** "+86" and 11 digits. Empty for a person who has signed in by WeChat and not bound a number yet. */
  phone: string
  /** Whether the person has just proven that the number is theirs, and may now change it. */
  hasProvenPhone?: boolean
  openid: string
  passwordHash: string
  /** Shared by the person's devices; taking it away signs all of them out. */
  token?: string
  registerType: 'phone' | 'wechat'
  registeredAs: string[]
  /** Ids of new terms that the person has to accept before going on. */
  pendingTerms: number[]
}

/** The uuid is the salt. */
export const hashPassword = (password: string, uuid: string) =>
  scryptSync(password, uuid, 32, { cost: 1024 }).toString('base64url')

const registered = (uuid: string, phone: string, role: 'cr' | 'cg', openid = `wechat-${role}`): Account => ({
  uuid,
  phone,
  openid,
  passwordHash: hashPassword('Care1234', uuid),
  registerType: 'phone',
  registeredAs: [role],
  pendingTerms: [],
})

export const careReceiver = registered('00000000-0000-4000-8000-000000000001', '+8613800000001', 'cr')
export const caregiver = registered('00000000-0000-4000-8000-000000000002', '+8613800000002', 'cg')
/** Books a lot, from all over the town. */
export const otherCareReceiver = registered('00000000-0000-4000-8000-000000000003', '+8613800000003', 'cr', 'wechat-cr-2')
/** The son of the first care receiver. */
export const relative = registered('00000000-0000-4000-8000-000000000005', '+8613800000005', 'cr', 'wechat-cr-3')
/** Has tasks to do before they may take orders. */
export const newCaregiver = registered('00000000-0000-4000-8000-000000000004', '+8613800000004', 'cg', 'wechat-cg-2')

/** By uuid. */
export const accounts = Object.fromEntries(
  [careReceiver, caregiver, otherCareReceiver, newCaregiver, relative].map((account) => [account.uuid, account]),
)
