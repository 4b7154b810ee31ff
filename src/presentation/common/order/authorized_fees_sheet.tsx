import { useState } from 'react'

import { formattedYMDHMTime } from '@/core/utils/date_texts'
import { toMoneyString } from '@/core/utils/money'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { keyed } from '@/core/widgets/keyed'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { Spread } from '@/core/widgets/spread/spread'
import { Pictures } from '@/presentation/common/pictures/pictures'
import { Card, CardRow } from '@/presentation/frame/card/card'

import styles from './authorized_fees_sheet.module.css'

/** As the servers tell both roles of a fee that was agreed to. */
export interface AuthorizedFee {
  readonly feeName: string
  readonly feeAmount: number
  readonly feeTime: string | null
  readonly feeReceipts: readonly { readonly receiptName: string; readonly receiptUrl: string }[] | null
}

const money = (amount: number) => toMoneyString(amount, { withSymbol: true })

/** The fees of an order that the care receiver has agreed to; a tap shows one with its receipts. */
export function AuthorizedFeesSheet({ fees, onClose }: { fees: readonly AuthorizedFee[]; onClose: () => void }) {
  const [chosen, choose] = useState<AuthorizedFee | null>(null)
  if (chosen) {
    const { feeName, feeAmount, feeTime, feeReceipts } = chosen
    return (
      <SheetSurface title="授权支付" foot={<BaseOutlinedButton wide onPressed={() => choose(null)}>返回</BaseOutlinedButton>}>
        <dl className={styles.facts}>
          <Spread end={<dd>{feeName}</dd>}><dt>费用名称</dt></Spread>
          <Spread end={<dd>{money(feeAmount)}</dd>}><dt>价格</dt></Spread>
          <Spread end={<dd>{formattedYMDHMTime(feeTime)}</dd>}><dt>时间</dt></Spread>
        </dl>
        <h3 className={styles.heading}>相关票据</h3>
        <Pictures pictures={(feeReceipts ?? []).map(({ receiptName, receiptUrl }) => ({ name: receiptName, image: receiptUrl }))} />
      </SheetSurface>
    )
  }
  return (
    <SheetSurface title="已授权" onClose={onClose}>
      {fees.length === 0 ? <p className={styles.none}>暂无费用授权</p> : (
        <Card>
          {keyed(fees, ({ feeName }) => feeName).map(([key, fee]) => (
            <CardRow key={key} onTap={() => choose(fee)}>
              <Spread end={money(fee.feeAmount)}>
                {fee.feeName}<small className={styles.time}>{formattedYMDHMTime(fee.feeTime)}</small>
              </Spread>
            </CardRow>
          ))}
        </Card>
      )}
    </SheetSurface>
  )
}
