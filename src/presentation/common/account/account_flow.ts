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
/** What is wrong with a number; nothing while it is empty. Eleven digits can be wrong, too: some begin with 86. */
export const phoneProblem = (phone: string): string | null => (phone ? validatePhone(phone) : null)

export const homeOf = (role: UserRole): string => routes[`${role}_home`].at()

/** What all pages for signing in and signing up share. */
export function useAccountFlow() {
  const page = usePage()
  const scope = useScope()
  const auth = useNotifier(authProvider)
  const role = useWatch(temporaryRoleProvider)
  const [isBusy, setBusy] = useState(false)
  // Back does nothing while a step runs: the person could end up signed in, but on a page for signing in.
  useBackQuestion(isBusy ? () => {} : null)

  /** A person who came by a link has no role yet: the page `choice` asks for it. */
  const hasRole = (choice: string): boolean => {
    if (role !== 'guest') return true
    UIHelpers.showToast('请先选择身份')
    page.replace(choice)
    return false
  }

  /** Whether the step has worked and the person is still on this page. A toast tells of a failure. */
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
   * Leads on after signing in: back to the page on which the session expired, or else home. People who aren't registered for
   * the role yet go on to `nextStep` of signing up.
   */
  const enter = (nextStep: string): void => {
    if (page.resume()) return
    const { registerStatus, role } = scope.read(authProvider).user
    if (registerStatus) page.go(homeOf(role))
    else void page.push(nextStep)
  }

  return { page, auth, role, hasRole, succeeds, enter }
}
