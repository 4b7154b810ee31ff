import { useState } from 'react'

import type { Overlay, Page } from '@/core/navigation/navigator'
import { UIHelpers } from '@/core/services/ui_helpers'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'

import { Card } from './card'
import { RadioRows } from './choice_rows'

interface Choice<T> {
  title: string
  items: readonly { value: T; label: string | null }[]
  /** What is chosen when the sheet opens. */
  value?: T
}

/** Asks for one of a few things in a sheet. The choice counts only once the person has confirmed it. */
export const chooseOne = <T,>(page: Page, choice: Choice<T>): Promise<T | undefined> =>
  page.showSheet<T>((sheet) => <ChoiceSheet {...choice} sheet={sheet} />)

function ChoiceSheet<T>({ title, items, value, sheet }: Choice<T> & { sheet: Overlay<T> }) {
  const [chosen, setChosen] = useState(value)
  const confirm = () => {
    if (chosen === undefined) UIHelpers.showToast(`请${title}`)
    else sheet.close(chosen)
  }
  return (
    <SheetSurface title={title} onClose={sheet.close} foot={<BaseButton wide onPressed={confirm}>确定</BaseButton>}>
      <Card><RadioRows label={title} items={items} value={chosen} onChanged={setChosen} /></Card>
    </SheetSurface>
  )
}
