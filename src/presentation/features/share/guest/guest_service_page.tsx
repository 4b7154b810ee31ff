import { ServiceTab } from '@/presentation/common/services/service_tab'

export const GuestServicePage = () => <ServiceTab userRole="guest" />
