import { usePage } from '@/core/navigation/page'
import { useNotifier, useWatch } from '@/core/state/react'
import { Spread } from '@/core/widgets/spread/spread'
import type { CareReceiver } from '@/data/cr/order/cr_order_info_records'
import { Card, CardRow } from '@/presentation/frame/card/card'

import { AddressEditBottomSheet } from './address_edit_sheet'
import styles from './care_receiver_section.module.css'
import { LoadWarning } from './load_warning'
import { CITIES_UNKNOWN, isAtHome, missingIn } from './missing_choice'
import { isInHospital } from './order_body'
import { crPlaceOrderProvider, servingCitiesProvider } from './order_form_providers'
import { OrderSection } from './order_section'
import { SelectCrBottomSheet } from './select_cr_sheet'
import { type Address, addressText, isAddressUnchanged } from './service_address'
import { ServiceHospital } from './service_hospital'

/** For whom the service is, and where it takes place. */
export function CrCareReceiverWidget() {
  const page = usePage()
  const form = useNotifier(crPlaceOrderProvider)
  const person = useWatch(crPlaceOrderProvider, ({ selectingCr }) => selectingCr)
  const isTheirs = useWatch(crPlaceOrderProvider, isAddressUnchanged)
  const comesHome = useWatch(crPlaceOrderProvider, isAtHome)
  const comesToWard = useWatch(crPlaceOrderProvider, isInHospital)
  const { data: cities } = useWatch(servingCitiesProvider)
  const missing = useWatch(crPlaceOrderProvider, (state) => missingIn('careReceiver', state, cities))
  const address = person && addressText(person)

  const changePerson = async () => {
    const chosen = await page.showSheet<CareReceiver>((sheet) => <SelectCrBottomSheet sheet={sheet} />)
    // The same person keeps the address that was given for this order.
    if (chosen && chosen.crId !== form.state.selectingCr?.crId) form.onUpdateSelectingCr(chosen)
  }
  const changeAddress = async () => {
    const chosen = await page.showSheet<Address>((sheet) => <AddressEditBottomSheet sheet={sheet} />)
    if (chosen) form.onUpdateAddressInfo(chosen)
  }
  return (
    <OrderSection
      of="careReceiver"
      title="服务对象"
      summary={person?.crName}
      isNextEnabled={!missing}
      // Before the served cities are loaded, nothing can be said about the address.
      hint={missing !== CITIES_UNKNOWN && missing}
    >
      {() => (
        <>
          <div>
            <Card><Changeable onTap={changePerson}>{person?.crName}</Changeable></Card>
            {person?.default && <p className={styles.hint}>默认服务对象</p>}
            {person && !person.crPhoneNumber && (
              // The warning below doesn't say whose number it wants.
              <p className={styles.hint}>{person.crName}还没有手机号，可在“我的”中补充，或更改服务对象</p>
            )}
          </div>
          {comesHome && (
            <div>
              <h3 className={styles.label}>服务地址</h3>
              <Card><Changeable onTap={changeAddress}>{address}</Changeable></Card>
              {isTheirs && address && <p className={styles.hint}>默认地址来自于您选择的服务对象地址</p>}
            </div>
          )}
          {comesToWard && (
            <div>
              <h3 className={styles.label}>服务地址</h3>
              <ServiceHospital onChosen={(hospital) => form.onUpdateHospital(hospital)} />
            </div>
          )}
          {missing === CITIES_UNKNOWN && <LoadWarning of={servingCitiesProvider}>服务城市加载失败</LoadWarning>}
        </>
      )}
    </OrderSection>
  )
}

const Changeable = ({ onTap, children }: { onTap: () => Promise<void>; children: string | null | undefined }) => (
  <CardRow onTap={() => void onTap()}>
    <Spread end={<span className={styles.change}>更改</span>}>{children}</Spread>
  </CardRow>
)
