import { TermsPage } from '@/presentation/common/terms/terms_page'
import { routes } from '@/presentation/routes'

import { useNextStep } from './use_next_step'

/** The first step of a caregiver's registration: what is asked of them. */
export function CgSignupJoinPolicyPage() {
  const goOn = useNextStep('cgPersonalInfo', routes.cg_signup_info_base.at())
  return (
    <TermsPage
      heading="阅读加入条件"
      submitText="我同意并遵守"
      slug="caregiver-enrollment-requirements"
      userRole="cg"
      onAccepted={async () => goOn()}
    />
  )
}
