import type { CgOrderDetailResponse } from '@/data/cg/order/cg_order_detail_records'
import { BathType, TransportationHomeType } from '@/domain/order_options'
import { ServiceType } from '@/domain/service_type'
import {
  BookedCards, has, HealthCard, HospitalCard, HospitalHeading, ListCard, NeedsCard, OrderTimesCard, PersonCard,
  ServiceTimesCard, SurgeryCard, TextCard, WayHomeCard,
} from '@/presentation/common/order/booked_cards'
import { Fact, FeeLines, Line } from '@/presentation/common/order/order_lines'
import { Card } from '@/presentation/frame/card/card'

interface Props {
  order: CgOrderDetailResponse
  /** Whether the order is running. Then the caregiver sees more, such as the phone number. */
  isRunning?: boolean
}

/** All that a caregiver may know of an order that they have taken. */
export function CgOrderSections({ order, isRunning }: Props) {
  const reports = order.reports?.map(({ reportName }) => reportName ?? '') ?? null
  return (
    <BookedCards>
      <OrderTimesCard order={order} />
      <PersonCard
        name={order.crProfileName}
        address={order.crProfileAddress}
        phone={isRunning ? order.crProfilePhoneNumber : null}
      />
      <TextCard title="检查内容">{order.convertedService?.inspectionContent}</TextCard>
      {ServiceType.fromId(order.serviceType)?.isAccompaniment && <WayHome order={order} />}
      <HospitalHeading order={order} />
      <HospitalCard order={order}>
        <Fact label="科室 : ">{order.subjectName}</Fact>
        <Fact label="地址 : ">{order.hospitalAddress}</Fact>
        <Fact label="病情描述 : ">{order.conditionDescription}</Fact>
      </HospitalCard>
      <ListCard title="辅助服务" texts={order.ancillaries} />
      {has(order.requestFees) && <Card title="授权费用"><FeeLines fees={order.requestFees} /></Card>}
      <TextCard title="洗澡类别">{BathType.fromId(order.bathType)?.label}</TextCard>
      <HealthCard order={order} />
      <SurgeryCard order={order} whom={isRunning ? '用户' : '您'}>{has(reports) && <Line label="手术相关材料 : ">{reports.join('、')}</Line>}</SurgeryCard>
      <NeedsCard title="日常照护需求" options={order.dailyCareOptions} inFull={isRunning} />
      <NeedsCard title="日常活动需求" options={order.dailyActivityOptions} inFull={isRunning} />
      {isRunning ? <PeriodCard order={order} /> : (
        <>
          <TextCard title="每日服务时长">{order.dailyServicePeriodName}</TextCard>
          <ServiceTimesCard order={order} />
        </>
      )}
      {!order.subjectName && <ListCard title="已上传报告" texts={reports} />}
    </BookedCards>
  )
}

function WayHome({ order: { convertedService, needPickup } }: { order: CgOrderDetailResponse }) {
  const { transportationHomeType: words = null, transportationHomeTypeId: id = null } = convertedService ?? {}
  if (words === '' || (words === null && id === null)) return null
  const type = TransportationHomeType.fromId(id)
  return <WayHomeCard way={words || type?.label || (needPickup ? '需要接送回家' : '')} hint={type?.note} />
}

const PeriodCard = ({ order }: { order: CgOrderDetailResponse }) => (order.dailyServicePeriodName || order.serviceStartDate) && (
  <Card title="服务时段">
    <Fact label="时段 : ">{order.dailyServicePeriodName}</Fact>
    <Fact label="服务日期 : ">{order.serviceStartDate}</Fact>
    <Fact label="每日开始 : ">{order.dailyStartTime}</Fact>
    <Fact label="每日结束 : ">{order.dailyEndTime}</Fact>
    <Fact label="每日时长 : ">{order.dailyHours === null ? null : `${order.dailyHours}小时`}</Fact>
    <Fact label="服务天数 : ">{order.serviceDaysAmount}</Fact>
  </Card>
)
