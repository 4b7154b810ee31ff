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

/** The signed-in user. `registerStatus`: the registration for the role is complete. */
export type UserEntity = Read<typeof StoredUser>

/** Stands for nobody signed in. */
export const guestUser: UserEntity = StoredUser.read({})

/** A record that can't be read counts as nobody signed in. */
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
 * The user after an answer of the server: empty texts in it keep what is known. What is known of another account is
 * forgotten, so that nobody's uuid ever travels with somebody else's token.
 */
export function mergeUser(known: UserEntity, news: Partial<UserEntity>): UserEntity {
  const base = news.uuid && news.uuid !== known.uuid ? guestUser : known
  const kept = Object.fromEntries(texts.map((key) => [key, news[key] || base[key]]))
  const given = Object.fromEntries(Object.entries(news).filter(([, value]) => value !== undefined))
  return { ...base, ...given, ...kept }
}
