import { useState } from 'react'

import type { Overlay } from '@/core/navigation/navigator'
import { usePage } from '@/core/navigation/page'
import { useNotifier, useWatch } from '@/core/state/react'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import type { CareReceiver } from '@/data/cr/order/cr_order_info_records'
import { Card } from '@/presentation/frame/card/card'
import { RadioRows } from '@/presentation/frame/card/choice_rows'
import { routes } from '@/presentation/routes'
import Add from '~icons/material-symbols/add-rounded'

import { LoadWarning } from './load_warning'
import { crPlaceOrderProvider, orderInfoProvider } from './order_form_providers'

const peopleOf = ({ serviceInfo }: { serviceInfo: { careReceivers: readonly CareReceiver[] } | null }) =>
  serviceInfo?.careReceivers ?? []

/** Asks for whom the service is. A person missing from the list can be added. */
export function SelectCrBottomSheet({ sheet }: { sheet: Overlay<CareReceiver> }) {
  const page = usePage()
  const form = useNotifier(crPlaceOrderProvider)
  const info = useNotifier(orderInfoProvider)
  const isReading = useWatch(orderInfoProvider, ({ state }) => state === 'loading')
  const people = useWatch(crPlaceOrderProvider, peopleOf)
  const [chosen, setChosen] = useState(form.state.selectingCr?.crId)

  const reread = async () => {
    await info.load({ isDrawn: true })
    const added = peopleOf(form.state).find(({ crId }) => people.every((person) => person.crId !== crId))
    // The list may come late: a person whom the care receiver has chosen meanwhile stays chosen.
    if (added) setChosen((now) => (now === chosen ? added.crId : now))
  }
  const add = async () => {
    await page.push(routes.cr_service_object_form.at())
    await reread()
  }
  return (
    <SheetSurface
      title="选择服务对象"
      onClose={sheet.close}
      foot={(
        <>
          <BaseButton wide onPressed={() => sheet.close(people.find(({ crId }) => crId === chosen))}>确定</BaseButton>
          <BaseOutlinedButton wide isLoading={isReading} onPressed={add}><Add aria-hidden />添加</BaseOutlinedButton>
        </>
      )}
    >
      <Card>
        <RadioRows
          label="服务对象"
          items={people.map(({ crId, crName }) => ({ value: crId, label: crName }))}
          value={chosen}
          onChanged={setChosen}
        />
        <LoadWarning of={orderInfoProvider} onRetry={reread}>服务对象加载失败</LoadWarning>
      </Card>
    </SheetSurface>
  )
}
