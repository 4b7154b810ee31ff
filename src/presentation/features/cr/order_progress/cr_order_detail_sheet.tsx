import { usePage } from '@/core/navigation/page'
import { useWatch } from '@/core/state/react'
import { toDecimalString } from '@/core/utils/money'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { Spread } from '@/core/widgets/spread/spread'
import type { CrOrderProgressResponse } from '@/data/cr/order_progress/cr_order_progress_records'
import {
  BookedCards, HealthCard, HospitalCard, ListCard, NeedsCard, OrderTimesCard, PersonCard,
} from '@/presentation/common/order/booked_cards'
import { FeeCard } from '@/presentation/common/order/fee_card'
import { Line } from '@/presentation/common/order/order_lines'
import { Card } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'
import Check from '~icons/material-symbols/check-rounded'

import styles from './cr_order_detail_sheet.module.css'
import { crOrderProgressProvider } from './cr_order_progress_notifier'

/** The running order in full. */
export function CrOrderDetailBS({ onClose }: { onClose: () => void }) {
  const order = useWatch(crOrderProgressProvider, ({ data }) => data?.order)
  return <SheetSurface title="订单详情" onClose={onClose}>{order && <Sections order={order} />}</SheetSurface>
}

function Sections({ order }: { order: CrOrderProgressResponse }) {
  const page = usePage()
  const { cgScore, serviceFees, totalPrice } = order
  const openBill = () => void page.push(routes.cr_bill_detail.at({ orderId: String(order.orderId), orderType: 'service_order' }))
  return (
    <BookedCards>
      <OrderTimesCard order={order} />
      <Card title="照护师信息">
        <p className={styles.line}>
          <Spread end={`评分 : ${cgScore === null ? '' : toDecimalString(cgScore)}`}>{order.cgName}</Spread>
        </p>
        <Line label="性别 : ">{order.cgGender}</Line>
        <Line label="照护师等级 : ">{order.cgLevelName}</Line>
      </Card>
      <PersonCard name={order.crName} address={order.crAddress} phone={order.crPhoneNumber} />
      <HospitalCard order={order} withRegistration><Line label="科目 : ">{order.subjectName}</Line></HospitalCard>
      <ListCard title="辅助服务" texts={order.ancillaries} />
      <HealthCard order={order} />
      <NeedsCard title="日常照护需求" options={order.dailyCareOptions} />
      <FeeCard
        title="服务费用"
        lines={(serviceFees ?? []).map(({ feeName, feeAmount }) => ({ name: feeName, price: feeAmount }))}
        total={totalPrice}
        actions={(
          <>
            <BaseOutlinedButton><Check aria-hidden />已支付</BaseOutlinedButton>
            <BaseButton onPressed={openBill}>账单详情</BaseButton>
          </>
        )}
      />
    </BookedCards>
  )
}
