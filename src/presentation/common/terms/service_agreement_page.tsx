import { usePage } from '@/core/navigation/page'
import { AppException } from '@/core/network/app_exception'
import { useNotifier, useScope } from '@/core/state/react'
import type { UpdateTermConsentResponse } from '@/data/share/terms/terms_records'
import { shareSignupProgressProvider } from '@/presentation/common/account/share_signup_progress_provider'
import { endDrafts } from '@/presentation/frame/form/draft'
import { routes } from '@/presentation/routes'
import { authProvider } from '@/session/auth_provider'

import { TermsPage } from './terms_page'

/** The last step of a registration: with this consent the server registers the account for the role. */
export function ServiceAgreementPage({ userRole }: { userRole: 'cr' | 'cg' }) {
  const page = usePage()
  const scope = useScope()
  const auth = useNotifier(authProvider)
  const progress = useNotifier(shareSignupProgressProvider)

  const finish = async (consent: UpdateTermConsentResponse | null) => {
    // The next pages open only for people whom the server has registered.
    if (!consent?.registerStatus) throw new AppException('注册尚未完成，请稍后再试')
    await auth.updateUserInfo({ registerStatus: true, role: userRole })
    void (userRole === 'cr' ? progress.setCrProgress('crCompleted') : progress.setCgProgress('cgCompleted'))
    endDrafts(scope)
    void page.push(routes[`${userRole}_signup_success`].at())
  }
  return <TermsPage heading="阅读用户条款" slug="user-service-agreement" userRole={userRole} onAccepted={finish} />
}
