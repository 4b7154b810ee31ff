import { expect, it } from 'vitest'

import type { ProviderScope } from '@/core/state/provider'
import type { UserRole } from '@/domain/user_role'

import { temporaryRoleProvider } from './temporary_role_provider'
import { ThemeNotifier } from './theme_notifier'

it.each<[chosen: UserRole, account: UserRole, colours: string]>([
  ['cr', 'cg', 'cr'],
  ['cg', 'cr', 'cg'],
  ['guest', 'cr', 'cr'],
  ['guest', 'guest', 'cg'],
])('with %s chosen and an account of %s the colours are those of %s', (chosen, account, colours) => {
  const read = (provider: unknown) => (provider === temporaryRoleProvider ? chosen : account)
  const notifier = new ThemeNotifier({ read } as ProviderScope)
  notifier.updateTheme()
  expect(notifier.state.theme.type).toBe(colours)
})
