import { flag, oneOf, text, withDefault } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'
import { userRoles } from '@/domain/user_role'

const StoredUser = record({
  uuid: withDefault(text, ''),
  accessToken: withDefault(text, ''),
  openid: withDefault(text, ''),
  phoneNumber: withDefault(text, ''),
  registerType: withDefault(text, ''),
  onboardingStatus: withDefault(flag, false),
  registerStatus: withDefault(flag, false),
  role: withDefault(oneOf(userRoles), 'guest'),
})

/** The signed-in user. `registerStatus`: whether the registration for the role is complete. */
export type UserEntity = Read<typeof StoredUser>

/** The user while nobody is signed in. */
export const guestUser: UserEntity = StoredUser.read({})

/** When the stored user can't be read, nobody is signed in. */
export function readStoredUser(stored: string): UserEntity {
  try {
    return StoredUser.read(JSON.parse(stored))
  } catch {
    return guestUser
  }
}

export const isSamePerson = (one: UserEntity, other: UserEntity): boolean =>
  one.uuid === other.uuid && one.role === other.role

const texts = ['uuid', 'accessToken', 'openid', 'phoneNumber', 'registerType'] as const

/**
 * The user after an answer of the server. Where the answer has an empty text, the known one stays. When the answer is about
 * another account, nothing known stays: the uuid of one person must never be sent with the token of another.
 */
export function mergeUser(known: UserEntity, news: Partial<UserEntity>): UserEntity {
  const base = news.uuid && news.uuid !== known.uuid ? guestUser : known
  const kept = Object.fromEntries(texts.map((key) => [key, news[key] || base[key]]))
  const given = Object.fromEntries(Object.entries(news).filter(([, value]) => value !== undefined))
  return { ...base, ...given, ...kept }
}
