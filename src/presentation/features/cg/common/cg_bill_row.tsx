import type { BillRecord } from '@/data/share/pay/bill_records'
import { BillRow } from '@/presentation/common/bill/bill_row'
import { routes } from '@/presentation/routes'

/** One bill: money that the caregiver has earned or taken out. */
export const CgBillRow = ({ bill }: { bill: BillRecord }) => (
  <BillRow
    bill={bill}
    label={bill.type === 1 ? '收入' : '支出'}
    isUnderReview={bill.approvalState === 1}
    way={routes.cg_bill_detail}
  />
)
