import type { ReactNode } from 'react'

import { usePage } from '@/core/navigation/page'
import { formattedYMDHMTime } from '@/core/utils/date_texts'
import { toDecimalString } from '@/core/utils/money'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { ask } from '@/core/widgets/dialogs/ask'
import { keyed } from '@/core/widgets/keyed'
import { Spread } from '@/core/widgets/spread/spread'
import type { CrOrderDetailResponse, OrderReport } from '@/data/cr/order/cr_order_detail_records'
import type { FeeInfo } from '@/data/share/order/order_records'
import { BathType, RegistrationType, TransportationHomeType } from '@/domain/order_options'
import { OrderCompleteType, OrderStatus } from '@/domain/order_status'
import { ServiceType } from '@/domain/service_type'
import { FeeCard } from '@/presentation/common/order/fee_card'
import { Columns, DailyOptions, HealthLines, Line } from '@/presentation/common/order/order_lines'
import { Pictures } from '@/presentation/common/pictures/pictures'
import { Card } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'
import Done from '~icons/material-symbols/check-rounded'
import Unpaid from '~icons/material-symbols/error-outline-rounded'
import Waiting from '~icons/material-symbols/more-horiz'

import styles from './cr_order_sections.module.css'

const has = <T,>(list: readonly T[] | null): list is readonly T[] => list !== null && list.length > 0

/** A fact that isn't known has no line. */
const Fact = ({ label, children }: { label: string; children: string | number | null | undefined }) =>
  (children === null || children === undefined || children === '' ? null : <Line label={label}>{children}</Line>)

const Reports = ({ reports }: { reports: readonly OrderReport[] }) =>
  <Pictures pictures={reports.map(({ receiptName, receiptUrl }) => ({ name: receiptName ?? '', image: receiptUrl ?? '' }))} />

/** All that a care receiver knows of their order; what wasn't booked has no card. */
export function CrOrderSections({ order }: { order: CrOrderDetailResponse }) {
  const { hospitalName, convertedService, reports, cgName } = order
  const wayHome = TransportationHomeType.fromId(convertedService?.transportationHomeTypeId)
  const isCancelled = order.orderStatus === OrderStatus.cancelled.id
  return (
    <div className={styles.sections}>
      <Notices order={order} />
      <Card>
        <Line label="订单号 : ">{order.orderId}</Line>
        <Fact label="订单时间 : ">{formattedYMDHMTime(order.orderTime)}</Fact>
        <Fact label="预定开始时间 : ">{formattedYMDHMTime(order.orderScheduleStartTime)}</Fact>
        <Fact label="预定结束时间 : ">{formattedYMDHMTime(order.orderScheduleEndTime)}</Fact>
        <Fact label="实际开始时间 : ">{formattedYMDHMTime(order.orderActualStartTime)}</Fact>
        <Fact label="实际结束时间 : ">{formattedYMDHMTime(order.orderActualEndTime)}</Fact>
      </Card>
      {cgName && !isCancelled && (
        <Card title="照护师信息">
          <Spread end={order.cgScore ? `评分 ${toDecimalString(order.cgScore)}` : null}><strong>{cgName}</strong></Spread>
          <Fact label="性别 : ">{order.cgGender}</Fact>
          <Fact label="照护师等级 : ">{order.cgLevelName}</Fact>
        </Card>
      )}
      <Card title="服务对象">
        <Line>{order.crName}</Line>
        <Fact label="地址 : ">{order.crAddress}</Fact>
        <Fact label="电话 : ">{order.crPhoneNumber}</Fact>
      </Card>
      {convertedService?.inspectionContent && <Card title="检查内容"><Line>{convertedService.inspectionContent}</Line></Card>}
      {ServiceType.fromId(order.serviceType)?.mayBecomeAccompaniment && hospitalName && <h2 className={styles.heading}>陪诊就医</h2>}
      {ServiceType.fromId(order.serviceType)?.isAccompaniment && (
        <Card title="接送回家">
          <Line>{convertedService?.transportationHomeType}</Line>
          {wayHome?.subtitle && <p className={styles.hint}>{wayHome.subtitle}</p>}
        </Card>
      )}
      {hospitalName && (
        <Card title="医院信息">
          <Fact label="挂号 : ">{RegistrationType.fromId(order.registrationType)?.label}</Fact>
          <Line label="医院 : ">{hospitalName}</Line>
          <Fact label="科室 : ">{order.subjectName}</Fact>
        </Card>
      )}
      {has(order.ancillaries) && (
        <Card title="辅助服务">{keyed(order.ancillaries, (name) => name).map(([key, name]) => <Line key={key}>{name}</Line>)}</Card>
      )}
      {has(order.checkOptions) && (
        <Card title="服务对象更多信息"><HealthLines diseases={order.knownDiseases} options={order.checkOptions} /></Card>
      )}
      {order.surgeryName && (
        <Card title="手术信息">
          <Line label="手术名称 : ">{order.surgeryName}</Line>
          <Fact label="手术位置 : ">{order.surgeryLocation}</Fact>
          {has(reports) && <><p className={styles.label}>手术相关材料</p><Reports reports={reports} /></>}
          <p className={styles.hint}>手术详细信息可以帮助照护师为您提供对应的照护服务</p>
        </Card>
      )}
      {has(order.dailyCareOptions) && <Card title="日常照护需求"><DailyOptions options={order.dailyCareOptions} /></Card>}
      {has(order.dailyActivityOptions) && (
        <Card title="日常活动需求"><DailyOptions options={order.dailyActivityOptions} /></Card>
      )}
      {order.bathType !== null && <Card title="其它"><Line label="洗澡类别 : ">{BathType.fromId(order.bathType)?.label}</Line></Card>}
      {order.dailyServicePeriodName && <Card title="每日服务时长"><Line>{order.dailyServicePeriodName}</Line></Card>}
      {order.serviceDaysAmount !== null && <Card title="服务时间"><ServiceTimes order={order} /></Card>}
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
    </div>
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

function ServiceTimes({ order }: { order: CrOrderDetailResponse }) {
  const { dailyHours } = order
  return (
    <Columns>
      {dailyHours === 24 && (
        <>
          <Fact label="开始时间     ">{formattedYMDHMTime(order.serviceStartTime)}</Fact>
          <Fact label="结束时间     ">{formattedYMDHMTime(order.serviceEndTime)}</Fact>
        </>
      )}
      {dailyHours !== null && dailyHours < 24 && (
        <>
          <Fact label="每天服务开始时间     ">{order.dailyStartTime}</Fact>
          <Fact label="每天服务结束时间     ">{order.dailyEndTime}</Fact>
          <Fact label="每天服务小时数     ">{dailyHours}</Fact>
          <Fact label="服务开始日期     ">{order.serviceStartDate}</Fact>
          <Fact label="服务结束日期     ">{order.serviceEndDate}</Fact>
        </>
      )}
      <Line label="已选择天数             ">{order.serviceDaysAmount}</Line>
    </Columns>
  )
}

const Fees = ({ fees }: { fees: readonly FeeInfo[] }) =>
  keyed(fees, ({ feeName }) => feeName ?? '').map(([key, { feeName, feeAmount }]) => (
    <p key={key} className={styles.fee}><Spread end={feeAmount !== null && `￥${toDecimalString(Math.abs(feeAmount))}`}>{feeName}</Spread></p>
  ))

const Mark = ({ icon, children }: { icon: ReactNode; children: string }) => <span className={styles.mark}>{icon}{children}</span>

/** Whether it is paid, how the money comes back, and the way to the bill. */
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
