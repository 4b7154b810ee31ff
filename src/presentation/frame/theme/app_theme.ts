import type { AppThemeType } from '@/domain/app_theme_type'
import type { UserRole } from '@/domain/user_role'

/** Its colours stand in `theme.css` under the same name. */
export interface AppTheme {
  readonly type: AppThemeType
}

export const themeFor = (role: UserRole): AppTheme => ({ type: role === 'cr' ? 'cr' : 'cg' })
