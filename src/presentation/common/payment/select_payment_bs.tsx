import { useState } from 'react'

import type { Page } from '@/core/navigation/navigator'
import { UIHelpers } from '@/core/services/ui_helpers'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import type { PaymentMethod } from '@/data/share/pay/pay_records'
import { Card } from '@/presentation/frame/card/card'
import { RadioRows } from '@/presentation/frame/card/choice_rows'

interface Choice {
  title?: string
  methods: readonly PaymentMethod[]
  /** Stands chosen when the sheet opens. */
  initialPayment?: PaymentMethod | null
}

interface Props extends Choice {
  onClose: () => void
  onConfirm: (method: PaymentMethod) => void
}

function SelectPaymentBS({ title = '选择支付方式', methods, initialPayment, onClose, onConfirm }: Props) {
  const [id, setId] = useState(initialPayment?.id)
  const confirm = () => {
    const method = methods.find((method) => method.id === id)
    if (method) onConfirm(method)
    else UIHelpers.showToast('请选择支付方式')
  }
  return (
    <SheetSurface title={title} onClose={onClose} foot={<BaseButton wide onPressed={confirm}>确定</BaseButton>}>
      <Card>
        <RadioRows
          label={title}
          items={methods.map(({ id, name }) => ({ value: id, label: name }))}
          value={id}
          onChanged={setId}
        />
      </Card>
    </SheetSurface>
  )
}

/** Asks how to pay. Nothing is paid yet. */
export const selectPayment = (page: Page, choice: Choice): Promise<PaymentMethod | undefined> =>
  page.showSheet((sheet) => <SelectPaymentBS {...choice} onClose={sheet.close} onConfirm={sheet.close} />)
