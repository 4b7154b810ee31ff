export const userRoles = ['guest', 'cr', 'cg'] as const

/** The wire and the storage know a role by this name. */
export type UserRole = (typeof userRoles)[number]

/** "cr" and "cg" in capitals or small letters; whatever else comes is a guest. */
export function getUserRoleSafely(value: unknown): UserRole {
  const name = typeof value === 'string' ? value.toLowerCase() : ''
  return userRoles.find((role) => role === name) ?? 'guest'
}
