import { useState } from 'react'

import type { Page } from '@/core/navigation/navigator'
import type { LoadNotifier } from '@/core/state/load_notifier'
import type { NotifierProvider } from '@/core/state/provider'
import { useNotifier } from '@/core/state/react'
import { formattedYMDHMTime } from '@/core/utils/date_texts'
import { yuan } from '@/core/utils/money'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { DateAndTime } from '@/core/widgets/date_and_time'
import { keyed } from '@/core/widgets/keyed'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { Spread } from '@/core/widgets/spread/spread'
import type { AuthorizedFee } from '@/data/share/order/authorized_fee_records'
import { Pictures } from '@/presentation/common/pictures/pictures'
import { Card, CardRow } from '@/presentation/frame/card/card'

import styles from './authorized_fees_sheet.module.css'

type Fees = NotifierProvider<LoadNotifier<readonly AuthorizedFee[]>>

interface Props {
  fees: Fees
  /** Shown for a fee without receipts. Only a bill says so: during the visit, receipts may still come. */
  noReceipts?: string
}

/** The fees of an order that the care receiver has agreed to; a tap shows one with its receipts. */
export const showAuthorizedFees = (page: Page, props: Props): Promise<unknown> =>
  page.showSheet((sheet) => <AuthorizedFeesSheet {...props} onClose={() => sheet.close()} />)

function AuthorizedFeesSheet({ fees, noReceipts, onClose }: Props & { onClose: () => void }) {
  const [chosen, choose] = useState<AuthorizedFee | null>(null)
  useNotifier(fees) // Keeps the list while a single fee is shown.
  if (chosen) {
    const { feeName, feeAmount, feeTime } = chosen
    const receipts = (chosen.feeReceipts ?? []).map(({ receiptName, receiptUrl, receiptThumbnail }) =>
      ({ name: receiptName, image: receiptUrl, thumbnail: receiptThumbnail }))
    return (
      <SheetSurface title="授权支付" foot={<BaseOutlinedButton wide onPressed={() => choose(null)}>返回</BaseOutlinedButton>}>
        <dl className={styles.facts}>
          <Spread end={<dd>{feeName}</dd>}><dt>费用名称</dt></Spread>
          <Spread end={<dd>{yuan(feeAmount)}</dd>}><dt>价格</dt></Spread>
          <Spread end={<dd>{formattedYMDHMTime(feeTime) || (noReceipts && '-')}</dd>}><dt>时间</dt></Spread>
        </dl>
        <h3 className={styles.heading}>相关票据</h3>
        {receipts.length > 0 ? <Pictures pictures={receipts} /> : noReceipts && <p>{noReceipts}</p>}
      </SheetSurface>
    )
  }
  return (
    <SheetSurface title="已授权" onClose={onClose}>
      <LoadedView of={fees} empty={<p className={styles.none}>暂无费用授权</p>}>
        {(fees) => <Card>
          {keyed(fees, ({ feeName }) => feeName).map(([key, fee]) => (
            <CardRow key={key} onTap={() => choose(fee)}>
              <Spread end={yuan(fee.feeAmount)}>
                {fee.feeName}<small className={styles.time}><DateAndTime of={fee.feeTime} /></small>
              </Spread>
            </CardRow>
          ))}
        </Card>}
      </LoadedView>
    </SheetSurface>
  )
}
