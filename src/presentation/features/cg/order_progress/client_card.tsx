import { usePage } from '@/core/navigation/page'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import type { CgOrderDetailResponse } from '@/data/cg/order/cg_order_detail_records'
import { ReachButtons } from '@/presentation/common/order/reach_buttons'
import { CgOrderSections } from '@/presentation/features/cg/common/cg_order_sections'
import { Card } from '@/presentation/frame/card/card'

import styles from './client_card.module.css'

/** Heights of a sheet, as parts of the screen: it begins at `start`, and can be pulled to any height between the others. */
export const TALL_SHEET = { start: 0.6, rests: [0.28, 0.92], isFree: true }

export function ClientCard({ order }: { order: CgOrderDetailResponse }) {
  const page = usePage()
  const { crProfileName, crProfilePhoneNumber, crProfileAddress, hospitalName, serviceName } = order
  const openDetail = () => void page.showSheet((sheet) => (
    <SheetSurface title="订单详情" onClose={() => sheet.close()}><CgOrderSections order={order} isRunning /></SheetSurface>
  ), { heights: TALL_SHEET })
  return (
    <Card>
      <div className={styles.head}>
        <div className={styles.who}>
          <p className={styles.service}>{serviceName}</p>
          <h2 className={styles.name}>{crProfileName}</h2>
        </div>
        <ReachButtons phone={crProfilePhoneNumber} />
      </div>
      <div className={styles.place}>
        <p className={styles.address}>{crProfileAddress || hospitalName || '暂无地址'}</p>
        <BaseOutlinedButton onPressed={openDetail}>订单详情</BaseOutlinedButton>
      </div>
    </Card>
  )
}
