import { allOf } from '@/core/network/all_of'
import { TransportFailure } from '@/core/network/app_exception'
import { markTold } from '@/core/network/tell_failure'
import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { formatAddress } from '@/core/utils/address_utils'
import type { CrServiceObjectDetailResponse } from '@/data/cr/service_object/cr_service_object_records'
import { crServiceObjectRepositoryProvider } from '@/data/cr/service_object/cr_service_object_repository'
import { type RegionRepository, regionRepositoryProvider } from '@/data/share/region/region_repository'
import type { StoredAddress } from '@/presentation/common/profile/address_fields'
import type { RouteArgs } from '@/presentation/routes'

export const crServiceObjectProvider = notifierProvider((ref) => {
  const people = ref.watch(crServiceObjectRepositoryProvider)
  return new LoadNotifier(() => people.getServiceObjects())
})

export interface StoredPerson extends CrServiceObjectDetailResponse {
  readonly address: StoredAddress
}

/** One person, for the form. The id comes from the address of the page, since the server's answer may lack it. */
export const crServiceObjectDetailProvider = notifierProvider((ref, { serviceObjectId }: RouteArgs<'cr_service_object_form'>) => {
  const people = ref.watch(crServiceObjectRepositoryProvider)
  const regions = ref.read(regionRepositoryProvider)
  return new LoadNotifier(async (): Promise<StoredPerson> => {
    const person = await people.getServiceObjectDetail(serviceObjectId ?? '')
    const region = person.cityName?.trim() || await regionOf(person, regions)
    return { ...person, id: Number(serviceObjectId), address: { ...person, region, addressDetail: person.detailAddress ?? '' } }
  })
}, { autoDispose: true })

/**
 * The region in words; empty if the server doesn't know it. Without any answer the whole load fails, so that people can try
 * again: the map needs these words to find a new street.
 */
async function regionOf(
  { provinceId, cityId, districtId }: CrServiceObjectDetailResponse, regions: Pick<RegionRepository, 'getCityChildren'>,
): Promise<string> {
  if (!provinceId) return ''
  try {
    const [province, city] = await allOf([
      regions.getCityChildren(provinceId), cityId ? regions.getCityChildren(cityId) : null,
    ])
    const district = (city ?? province).children?.find(({ id }) => id === districtId)
    return formatAddress({ province, city, district })
  } catch (error) {
    if (error instanceof TransportFailure && error.kind !== 'badResponse') throw error
    markTold(error)
    return ''
  }
}
