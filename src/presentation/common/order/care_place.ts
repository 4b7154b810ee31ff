import { isForDays } from '@/domain/service_type'

interface Booked {
  readonly serviceType: number
  readonly hospitalName: string | null
}

/** Whether care for several days takes place in a hospital. Otherwise the caregiver comes to the care receiver's home. */
export const isCareInHospital = ({ serviceType, hospitalName }: Booked): boolean => isForDays(serviceType) && Boolean(hospitalName)
