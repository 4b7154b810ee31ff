import { usePage } from '@/core/navigation/page'
import { formattedYMDHMTime } from '@/core/utils/date_texts'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import type { CrOrderProgressResponse } from '@/data/cr/order_progress/cr_order_progress_records'
import { Line } from '@/presentation/common/order/order_lines'
import { Card } from '@/presentation/frame/card/card'

import { CrOrderDetailBS } from './cr_order_detail_sheet'

/** What was booked, in short. */
export function OrderCard({ order }: { order: CrOrderProgressResponse }) {
  const page = usePage()
  const openDetail = () => void page.showSheet((sheet) => <CrOrderDetailBS onClose={() => sheet.close()} />)
  return (
    <Card actions={<BaseOutlinedButton onPressed={openDetail}>查看订单详情</BaseOutlinedButton>}>
      <Line label="下单时间 : ">{formattedYMDHMTime(order.orderTime)}</Line>
      <Line label="服务对象 : ">{order.crName}</Line>
      <Line label="服务地址 : ">{order.crAddress}</Line>
      <Line label="医院 : ">{order.hospitalName || '无'}</Line>
    </Card>
  )
}
