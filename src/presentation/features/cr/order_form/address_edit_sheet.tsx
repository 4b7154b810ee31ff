import type { Overlay } from '@/core/navigation/navigator'
import { usePage } from '@/core/navigation/page'
import { AppException } from '@/core/network/app_exception'
import { markTold } from '@/core/network/tell_failure'
import { useNotifier, useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { usePress } from '@/core/widgets/buttons/use_press'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { shareMapRepositoryProvider } from '@/data/share/map/map_repository'
import { AddressBottomSheet } from '@/presentation/common/region/address_sheet'
import { AddressTextField } from '@/presentation/common/region/address_text_field'
import { Card } from '@/presentation/frame/card/card'
import MyLocation from '~icons/material-symbols/my-location-outline-rounded'

import styles from './care_receiver_section.module.css'
import { crPlaceOrderProvider } from './order_form_providers'
import { type Address, addressAt, addressOf, addressText, coordinatesOf, regionOf, regionText } from './service_address'

/** Asks for another address, for this order only. The typed text stays until it is confirmed, also if the sheet closes. */
export function AddressEditBottomSheet({ sheet }: { sheet: Overlay<Address> }) {
  const page = usePage()
  const form = useNotifier(crPlaceOrderProvider)
  const maps = useWatch(shareMapRepositoryProvider)
  const present = useWatch(crPlaceOrderProvider, ({ selectingCr }) => addressOf(selectingCr))
  const typed = useWatch(crPlaceOrderProvider, ({ editingAddress }) => editingAddress)
  const address = typed ?? present

  const chooseRegion = async () => {
    const region = await AddressBottomSheet.show(page)
    // The street of the person's own address isn't in another region. One that was typed for this order stays.
    const crDetailAddress = typed && typed.crDetailAddress !== present.crDetailAddress ? typed.crDetailAddress : null
    if (region) form.editAddress({ ...regionOf(region), crDetailAddress })
  }
  const locate = async () => {
    const found = await whereabouts().catch(markTold)
    if (!found) throw new AppException('无法获取当前位置，请检查定位权限或手动填写地址')
    // If the person has typed an address meanwhile, that one stays.
    if (form.state.editingAddress === typed) form.editAddress(addressAt(found))
  }
  const whereabouts = async () => {
    const { latitude = null, longitude = null } = await maps.getCurrentLocation() ?? {}
    return latitude !== null && longitude !== null && maps.getAddressFromLatLng(latitude, longitude)
  }
  const [isConfirming, confirm] = usePress(async () => {
    if (address.crAddressLongitude) return sheet.close(address)
    const found = await maps.getLatLngFromAddress(addressText(address))
    if (!found) throw new AppException('未找到该地址，请检查后重试')
    sheet.close({ ...address, ...coordinatesOf(found) })
  })
  const isComplete = Boolean(address.crProvinceName && address.crDetailAddress?.trim())
  return (
    <SheetSurface
      title="更改服务地址"
      onClose={sheet.close}
      foot={<BaseButton wide enabled={isComplete} isLoading={isConfirming} onPressed={confirm}>确认</BaseButton>}
    >
      <div className={styles.content} inert={isConfirming}>
        <Card>
          <AddressTextField value={regionText(address)} onTap={() => void chooseRegion()} />
          <BaseTextField
            kind="address"
            labelText="详细地址"
            hintText="街道、门牌号等"
            value={address.crDetailAddress ?? ''}
            onChanged={(crDetailAddress) => form.editAddress({ crDetailAddress })}
          />
          <TextButton className={styles.locate} onPressed={locate}><MyLocation aria-hidden />使用当前位置</TextButton>
        </Card>
        <p className={styles.hint}>
          服务地址的更改仅限于此次下单，需要永久更改服务地址请前往服务对象设置或者个人资料进行修改
        </p>
      </div>
    </SheetSurface>
  )
}
