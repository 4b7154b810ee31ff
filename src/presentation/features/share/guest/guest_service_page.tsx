import { ServiceTab } from '@/presentation/common/catalogue/service_tab'

export const GuestServicePage = () => <ServiceTab userRole="guest" />
