import { useEffect } from 'react'

import { usePage } from '@/core/navigation/page'
import { AppException } from '@/core/network/app_exception'
import { markTold } from '@/core/network/tell_failure'
import { useNotifier } from '@/core/state/react'
import { formatAddress, getAddressIds } from '@/core/utils/address_utils'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import type { ShareMapRepository } from '@/data/share/map/map_repository'
import { cityLocationProvider, COUNTRY } from '@/data/share/region/city_location_notifier'
import type { AddressSelectionResult } from '@/presentation/common/region/address_selection'
import { AddressBottomSheet } from '@/presentation/common/region/address_sheet'
import { AddressTextField } from '@/presentation/common/region/address_text_field'
import { draft } from '@/presentation/frame/form/draft'
import { filled, type Form } from '@/presentation/frame/form/use_form'

export const addressRules = { addressDetail: filled('详细地址不能为空') }

/** The home region that a person chooses while signing up. Later steps use it, too. */
export const homeRegionDraft = draft<AddressSelectionResult | undefined>(undefined)

/** An address as a server keeps it. */
export interface StoredAddress {
  /** In words. */
  readonly region: string
  readonly provinceId: number | null
  readonly cityId: number | null
  readonly districtId: number | null
  readonly addressDetail: string
  readonly latitude: number | null
  readonly longitude: number | null
}

interface Props {
  form: Form<keyof typeof addressRules>
  region: AddressSelectionResult | undefined
  /** The address in the profile. Its region is shown until the person chooses another one. */
  stored?: Pick<StoredAddress, 'region'>
  regionHelp?: string
  onRegionChosen: (region: AddressSelectionResult) => void
}

/** Asks for an address: people choose the region from a list and type the rest. */
export function AddressFields({ form, region, stored, regionHelp, onRegionChosen }: Props) {
  const page = usePage()
  const locations = useNotifier(cityLocationProvider)
  // Loads the provinces before the person opens the list. If that fails, the list loads them itself.
  useEffect(() => void locations.getCityChildren(COUNTRY).catch(markTold), [locations])

  const chooseRegion = async () => {
    const chosen = await AddressBottomSheet.show(page, region)
    if (chosen) onRegionChosen(chosen)
  }
  return (
    <>
      <AddressTextField
        value={region ? formatAddress(region) : stored?.region ?? ''}
        hintText="请选择省/市/区"
        helperText={regionHelp}
        errorText={null}
        onTap={() => void chooseRegion()}
      />
      <BaseTextField {...form.field('addressDetail')} kind="address" labelText="详细地址" hintText="街道、门牌号等" />
    </>
  )
}

/**
 * An address as it is sent, with its coordinates; an empty one has none. If it hasn't changed, it keeps its coordinates.
 * Otherwise the map looks them up, and this fails if the map doesn't know the place.
 */
export async function locateAddress(
  maps: Pick<ShareMapRepository, 'getLatLngFromAddress'>, region: AddressSelectionResult | undefined, addressDetail = '',
  stored?: StoredAddress,
) {
  const { provinceId, cityId, districtId } = region ? getAddressIds(region) : stored ?? getAddressIds(null)
  const address = { provinceId, cityId, districtId, addressDetail, latitude: stored?.latitude, longitude: stored?.longitude }
  const isSame = !region && addressDetail === stored?.addressDetail
  if (isSame && stored?.latitude != null && stored.longitude != null) return address
  // Without the region's name, the map would look for the street alone.
  if (!region && stored?.provinceId && !stored.region) throw new AppException('请选择所在地区')
  const words = (region ? formatAddress(region) : stored?.region ?? '') + addressDetail
  if (!words) return { ...address, latitude: null, longitude: null }
  const found = await maps.getLatLngFromAddress(words)
  if (!found) throw new AppException('地址解析失败，请重新选择后再试')
  const { lat: latitude, lng: longitude } = found.result.location
  return { ...address, latitude, longitude }
}
