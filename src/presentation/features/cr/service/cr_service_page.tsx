import { ServiceTab } from '@/presentation/common/catalogue/service_tab'

export const CrServicePage = () => <ServiceTab userRole="cr" />
