import { useState } from 'react'

import type { Overlay, Page } from '@/core/navigation/navigator'
import type { LoadNotifier } from '@/core/state/load_notifier'
import type { NotifierProvider } from '@/core/state/provider'
import { useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import type { PaymentMethod } from '@/data/share/pay/pay_records'
import { Card, CardWarning } from '@/presentation/frame/card/card'
import { RadioRows } from '@/presentation/frame/card/choice_rows'

import type { PaymentChoice } from './payment_choice'
import { obstacleIn, type Purchase, PurchaseCard } from './purchase'
import styles from './select_payment.module.css'

interface Wanted<T extends PaymentChoice> {
  of: NotifierProvider<LoadNotifier<T>>
  /** What is to be paid. The server may tell it together with the methods. */
  purchaseIn: (choice: T) => Purchase
}

/** Asks for the method, and pays nothing yet. If none is offered, the person goes on without one, and the server decides. */
export const selectPayment = <T extends PaymentChoice>(page: Page, wanted: Wanted<T>): Promise<T | undefined> =>
  page.showSheet<T>((sheet) => <PaymentSheet {...wanted} sheet={sheet} />)

const TITLE = '选择支付方式'

function PaymentSheet<T extends PaymentChoice>({ of, purchaseIn, sheet }: Wanted<T> & { sheet: Overlay<T> }) {
  const choice = useWatch(of, ({ data }) => data)
  const [picked, pick] = useState<PaymentMethod>()
  const method = picked ?? choice?.method ?? null
  const canGoOn = choice && (method || !choice.methods.length) && !obstacleIn(purchaseIn(choice))
  const answer = canGoOn ? { ...choice, method } : undefined
  return (
    <SheetSurface
      title={TITLE}
      onClose={sheet.close}
      foot={<BaseButton wide enabled={answer !== undefined} onPressed={() => sheet.close(answer)}>确定</BaseButton>}
    >
      <LoadedView of={of} coming={<Coming as="rows" count={3} />}>
        {(choice) => {
          const purchase = purchaseIn(choice)
          const obstacle = obstacleIn(purchase)
          return (
            <div className={styles.content}>
              <PurchaseCard {...purchase} />
              {obstacle ? <CardWarning>{obstacle}</CardWarning> : (
                <Card>
                  <RadioRows
                    label={TITLE}
                    items={choice.methods.map((method) => ({ value: method, label: method.name }))}
                    value={choice.methods.find(({ id }) => id === method?.id)}
                    onChanged={pick}
                  />
                </Card>
              )}
            </div>
          )
        }}
      </LoadedView>
    </SheetSurface>
  )
}
