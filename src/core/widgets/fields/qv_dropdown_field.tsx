import { usePage } from '@/core/navigation/page'
import { keyed } from '@/core/widgets/keyed'
import { OptionRow } from '@/core/widgets/option_row/option_row'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'

import { ChosenField } from './chosen_field'
import type { FieldLook } from './field'

interface Item<T> {
  readonly value: T
  readonly label: string
}

interface Props<T> extends FieldLook {
  items: readonly Item<T>[]
  value: T | null
  onChanged: (value: T) => void
}

/** One choice out of a few, made in a sheet. */
export function QVDropdownField<T>({ items, value, onChanged, labelText = '请选择', ...field }: Props<T>) {
  const page = usePage()
  const chosen = items.find((item) => item.value === value)
  const choose = async () => {
    const item = await page.showSheet<Item<T>>((sheet) => (
      <SheetSurface isWide title={labelText}>
        {keyed(items, ({ label }) => label).map(([key, item]) => (
          <OptionRow key={key} isChosen={item === chosen} onTap={() => sheet.close(item)}>{item.label}</OptionRow>
        ))}
      </SheetSurface>
    ))
    if (item) onChanged(item.value)
  }
  return <ChosenField {...field} labelText={labelText} text={chosen?.label ?? ''} onTap={() => void choose()} />
}
