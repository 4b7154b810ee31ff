import { ServiceTab } from '@/presentation/common/services/service_tab'

export const CrServicePage = () => <ServiceTab userRole="cr" />
