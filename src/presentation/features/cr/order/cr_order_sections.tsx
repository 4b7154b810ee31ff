import type { ReactNode } from 'react'

import { usePage } from '@/core/navigation/page'
import { toDecimalString } from '@/core/utils/money'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { ask } from '@/core/widgets/dialogs/ask'
import { keyed } from '@/core/widgets/keyed'
import { Spread } from '@/core/widgets/spread/spread'
import type { CrOrderDetailResponse, OrderReport } from '@/data/cr/order/cr_order_detail_records'
import type { FeeInfo } from '@/data/share/order/order_records'
import { BathType, TransportationHomeType } from '@/domain/order_options'
import { OrderCompleteType, OrderStatus } from '@/domain/order_status'
import { ServiceType } from '@/domain/service_type'
import {
  BookedCards, has, HealthCard, HospitalCard, HospitalHeading, ListCard, NeedsCard, OrderTimesCard, PersonCard,
  ServiceTimesCard, SurgeryCard, TextCard, WayHomeCard,
} from '@/presentation/common/order/booked_cards'
import { FeeCard } from '@/presentation/common/order/fee_card'
import { Fact, Line } from '@/presentation/common/order/order_lines'
import { Pictures } from '@/presentation/common/pictures/pictures'
import { Card } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'
import Done from '~icons/material-symbols/check-rounded'
import Unpaid from '~icons/material-symbols/error-outline-rounded'
import Waiting from '~icons/material-symbols/more-horiz'

import styles from './cr_order_sections.module.css'

const Reports = ({ reports }: { reports: readonly OrderReport[] }) =>
  <Pictures pictures={reports.map(({ receiptName, receiptUrl }) => ({ name: receiptName ?? '', image: receiptUrl ?? '' }))} />

/** Everything that care receivers can see about their order. What wasn't booked has no card. */
export function CrOrderSections({ order }: { order: CrOrderDetailResponse }) {
  const { convertedService, reports, cgName } = order
  const isCancelled = order.orderStatus === OrderStatus.cancelled.id
  return (
    <BookedCards>
      <Notices order={order} />
      <OrderTimesCard order={order} />
      {cgName && !isCancelled && (
        <Card title="照护师信息">
          <Spread end={order.cgScore ? `评分 ${toDecimalString(order.cgScore)}` : null}><strong>{cgName}</strong></Spread>
          <Fact label="性别 : ">{order.cgGender}</Fact>
          <Fact label="照护师等级 : ">{order.cgLevelName}</Fact>
        </Card>
      )}
      <PersonCard name={order.crName} address={order.crAddress} phone={order.crPhoneNumber} />
      <TextCard title="检查内容">{convertedService?.inspectionContent}</TextCard>
      {ServiceType.fromId(order.serviceType)?.isAccompaniment && (
        <WayHomeCard
          way={convertedService?.transportationHomeType}
          hint={TransportationHomeType.fromId(convertedService?.transportationHomeTypeId)?.subtitle}
        />
      )}
      <HospitalHeading order={order} />
      <HospitalCard order={order}><Fact label="科室 : ">{order.subjectName}</Fact></HospitalCard>
      <ListCard title="辅助服务" texts={order.ancillaries} />
      <HealthCard order={order} />
      <SurgeryCard order={order}>
        {has(reports) && <><p className={styles.label}>手术相关材料</p><Reports reports={reports} /></>}
      </SurgeryCard>
      <NeedsCard title="日常照护需求" options={order.dailyCareOptions} />
      <NeedsCard title="日常活动需求" options={order.dailyActivityOptions} />
      {order.bathType !== null && <Card title="其它"><Line label="洗澡类别 : ">{BathType.fromId(order.bathType)?.label}</Line></Card>}
      <TextCard title="每日服务时长">{order.dailyServicePeriodName}</TextCard>
      <ServiceTimesCard order={order} timeOf={(time) => time} />
      {!order.surgeryName && has(reports) && <Card title="已上传报告"><Reports reports={reports} /></Card>}
      {has(order.requestFees) && (
        <Card title="授权费用"><Fees fees={order.requestFees} /></Card>
      )}
      <FeeCard
        title="服务费用"
        lines={(order.serviceFees ?? []).map(({ feeName, feeAmount }) => ({ name: feeName, price: feeAmount && Math.abs(feeAmount) }))}
        total={order.totalPrice}
      >
        <Payment order={order} />
      </FeeCard>
    </BookedCards>
  )
}

/** Why an order ended otherwise than planned. */
function Notices({ order }: { order: CrOrderDetailResponse }) {
  const page = usePage()
  if (order.orderStatus === OrderStatus.cancelled.id && order.orderCancelTypeId === 2) {
    return (
      <Card actions={<BaseButton onPressed={() => page.go(routes.cr_service.at())}>下单</BaseButton>}>
        <p>无照护师接单，订单已自动取消，请重新下单</p>
      </Card>
    )
  }
  const isExamined = order.orderStatus === OrderStatus.completed.id
    && order.orderCompleteTypeId === OrderCompleteType.exception.id && order.orderRefundStatus === '处理中'
  return isExamined && (
    <Card className={styles.notice}><p>异常反馈导致订单结束，我们将与您保持联系，并对您的订单进行审核，感谢您的信任</p></Card>
  )
}

const Fees = ({ fees }: { fees: readonly FeeInfo[] }) =>
  keyed(fees, ({ feeName }) => feeName ?? '').map(([key, { feeName, feeAmount }]) => (
    <p key={key} className={styles.fee}><Spread end={feeAmount !== null && `￥${toDecimalString(Math.abs(feeAmount))}`}>{feeName}</Spread></p>
  ))

const Mark = ({ icon, children }: { icon: ReactNode; children: string }) => <span className={styles.mark}>{icon}{children}</span>

/** Whether the order is paid, how far a refund has come, and the button that opens the bill. */
function Payment({ order: { orderId, orderStatus, orderRefundStatus, paidStatus } }: { order: CrOrderDetailResponse }) {
  const page = usePage()
  const { pendingPayment, pendingAcceptance, accepted, inProgress, cancelled } = OrderStatus
  const status = OrderStatus.fromType(orderStatus)
  // Cancelled before it was paid: there is nothing to give back, and no bill.
  const isUnpaid = status === pendingPayment || (status === cancelled && paidStatus === 0)
  const isPaid = status === pendingAcceptance || status === accepted || status === inProgress
    || (status === cancelled && !orderRefundStatus)
  const openBill = () => void page.push(routes.cr_bill_detail.at({ orderId: String(orderId), orderType: 'service_order' }))
  const explainRefund = () => void ask(page, {
    title: '退款进行中', text: '5-10个工作内退回到原支付账户', yes: '我知道了', no: '返回', upright: true,
  })
  return (
    <div className={styles.payment}>
      {isUnpaid && <Mark icon={<Unpaid aria-hidden />}>未支付</Mark>}
      {!isUnpaid && isPaid && <Mark icon={<Done aria-hidden />}>已支付</Mark>}
      {!isPaid && orderRefundStatus === '处理中' && <Mark icon={<Waiting aria-hidden />}>审核中</Mark>}
      {!isPaid && orderRefundStatus === '批准' && <BaseOutlinedButton onPressed={explainRefund}>退款中</BaseOutlinedButton>}
      {!isPaid && orderRefundStatus === '已完成' && <Mark icon={<Done aria-hidden />}>已退款</Mark>}
      {!isUnpaid && <BaseButton onPressed={openBill}>账单详情</BaseButton>}
    </div>
  )
}
