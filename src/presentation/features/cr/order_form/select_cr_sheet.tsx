import { useRef, useState } from 'react'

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
  /** The name of a person just added, until the list has them or the care receiver chooses somebody. */
  const added = useRef<string>(undefined)
  /** Whether the list is being read to find that person. Until then, "确定" would choose the person selected before. */
  const [isComing, setComing] = useState(false)

  const choose = (crId: number) => {
    added.current = undefined
    setComing(false)
    setChosen(crId)
  }
  const reread = async () => {
    setComing(added.current !== undefined)
    await info.load()
    setComing(false)
    // Another phone may have added people, too.
    const person = peopleOf(form.state).find(({ crId, crName }) =>
      crName === added.current && people.every((other) => other.crId !== crId))
    if (person) choose(person.crId)
  }
  const add = async () => {
    added.current = await page.push<string>(routes.cr_service_object_form.at()) ?? added.current
    await reread()
  }
  return (
    <SheetSurface
      title="选择服务对象"
      onClose={sheet.close}
      foot={(
        <>
          <BaseButton wide isLoading={isComing} onPressed={() => sheet.close(people.find(({ crId }) => crId === chosen))}>
            确定
          </BaseButton>
          <BaseOutlinedButton wide isLoading={isReading} onPressed={add}><Add aria-hidden />添加</BaseOutlinedButton>
        </>
      )}
    >
      <Card>
        <RadioRows
          label="服务对象"
          items={people.map(({ crId, crName }) => ({ value: crId, label: crName }))}
          value={chosen}
          onChanged={choose}
        />
        <LoadWarning of={orderInfoProvider} onRetry={reread}>服务对象加载失败</LoadWarning>
      </Card>
    </SheetSurface>
  )
}
