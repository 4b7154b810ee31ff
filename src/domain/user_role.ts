export const userRoles = ['guest', 'cr', 'cg'] as const

/** The servers and the storage of the phone use the same names. */
export type UserRole = (typeof userRoles)[number]

/** Takes "cr" and "cg" in capital or small letters. Anything else counts as a guest. */
export function getUserRoleSafely(value: unknown): UserRole {
  const name = typeof value === 'string' ? value.toLowerCase() : ''
  return userRoles.find((role) => role === name) ?? 'guest'
}
