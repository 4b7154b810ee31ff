import { usePage } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import type { CgOrderDetailResponse } from '@/data/cg/order/cg_order_detail_records'
import { openAnywhere } from '@/platform/url_launcher'
import { CgOrderSections } from '@/presentation/features/cg/common/cg_order_sections'
import { Card } from '@/presentation/frame/card/card'
import Call from '~icons/material-symbols/call-outline-rounded'
import Message from '~icons/material-symbols/sms-outline-rounded'

import styles from './client_card.module.css'

/** Free between these heights, starting in the middle. */
export const TALL = { start: 0.6, rests: [0.28, 0.92], isFree: true }

/** Who is cared for, where, and how to reach them. */
export function ClientCard({ order }: { order: CgOrderDetailResponse }) {
  const page = usePage()
  const { crProfileName, crProfilePhoneNumber: phone, crProfileAddress, hospitalName, serviceName } = order
  const reach = async (scheme: 'tel' | 'sms') => {
    if (!await openAnywhere(`${scheme}:${phone}`)) UIHelpers.showToast('无法打开该应用')
  }
  const openDetail = () => void page.showSheet((sheet) => (
    <SheetSurface title="订单详情" onClose={() => sheet.close()}><CgOrderSections order={order} withPhone /></SheetSurface>
  ), { heights: TALL })
  return (
    <Card>
      <div className={styles.head}>
        <div className={styles.who}>
          <p className={styles.service}>{serviceName}</p>
          <h2 className={styles.name}>{crProfileName}</h2>
        </div>
        {phone && (
          <>
            <IconButton className={styles.reach} aria-label="打电话" onPressed={() => void reach('tel')}><Call /></IconButton>
            <IconButton className={styles.reach} aria-label="发短信" onPressed={() => void reach('sms')}><Message /></IconButton>
          </>
        )}
      </div>
      <div className={styles.place}>
        <p className={styles.address}>{crProfileAddress || hospitalName || '暂无地址'}</p>
        <BaseOutlinedButton onPressed={openDetail}>订单详情</BaseOutlinedButton>
      </div>
    </Card>
  )
}
