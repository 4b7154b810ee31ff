/** The colour scheme: `cr` for a care receiver, `cg` for everybody else. */
export const appThemeTypes = ['cg', 'cr'] as const
export type AppThemeType = (typeof appThemeTypes)[number]
