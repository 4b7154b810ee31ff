import { isForDays } from '@/domain/service_type'

interface Booked {
  readonly serviceType: number
  readonly hospitalName: string | null
}

/** Care for days comes home, unless it was booked for a hospital: then nobody waits at home. */
export const isCareInHospital = ({ serviceType, hospitalName }: Booked): boolean => isForDays(serviceType) && Boolean(hospitalName)
