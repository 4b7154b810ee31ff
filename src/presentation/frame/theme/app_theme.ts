import type { AppThemeType } from '@/domain/app_theme_type'
import type { UserRole } from '@/domain/user_role'

/** The colours of each `type` are in `theme.css`. */
export interface AppTheme {
  readonly type: AppThemeType
}

export const themeFor = (role: UserRole): AppTheme => ({ type: role === 'cr' ? 'cr' : 'cg' })
