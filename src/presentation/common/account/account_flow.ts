import { useState } from 'react'

import { useBackQuestion, usePage } from '@/core/navigation/page'
import { tellFailure } from '@/core/network/tell_failure'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useScope, useWatch } from '@/core/state/react'
import { validatePhone } from '@/core/utils/validation_utils'
import type { UserRole } from '@/domain/user_role'
import { temporaryRoleProvider } from '@/presentation/frame/theme/temporary_role_provider'
import { routes } from '@/presentation/routes'
import { authProvider } from '@/session/auth_provider'

/** People type their number without the country's prefix; the servers know it with one. */
export const withCountryCode = (phone: string): string => `+86${phone}`
export const isWholePhone = (phone: string): boolean => phone.length === 11
/** Also said of eleven digits that are no number, such as one that was typed with the country's prefix. */
export const phoneProblem = (phone: string): string | null => (phone ? validatePhone(phone) : null)

export const homeOf = (role: UserRole): string => routes[`${role}_home`].at()

/** What all pages share that lead into an account. */
export function useAccountFlow() {
  const page = usePage()
  const scope = useScope()
  const auth = useNotifier(authProvider)
  const role = useWatch(temporaryRoleProvider)
  const [isBusy, setBusy] = useState(false)
  // Going back now, a person would be signed in on a page for signing in.
  useBackQuestion(isBusy ? () => {} : null)

  /** A person who came by a link has no role yet: the page `choice` asks for it. */
  const hasRole = (choice: string): boolean => {
    if (role !== 'guest') return true
    UIHelpers.showToast('请先选择身份')
    page.replace(choice)
    return false
  }

  /** Whether a step worked out and the person is still on this page. Why one did not is told. */
  const succeeds = async (step: Promise<void>): Promise<boolean> => {
    setBusy(true)
    try {
      await step
      return page.isOnTop
    } catch (error) {
      tellFailure(error)
      return false
    } finally {
      setBusy(false)
    }
  }

  /**
   * Leads people back to where their session expired, or else home, and those who aren't registered for the role to the
   * next step of opening their account.
   */
  const enter = (nextStep: string): void => {
    if (page.resume()) return
    const { registerStatus, role } = scope.read(authProvider).user
    if (registerStatus) page.go(homeOf(role))
    else void page.push(nextStep)
  }

  return { page, auth, role, hasRole, succeeds, enter }
}
