import { ServiceAgreementPage } from '@/presentation/common/terms/service_agreement_page'

export const CgSignupPolicyPage = () => <ServiceAgreementPage userRole="cg" />
