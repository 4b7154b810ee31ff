import { formattedYMDHMTime } from '@/core/utils/date_texts'
import { keyed } from '@/core/widgets/keyed'
import type { CgOrderDetailResponse } from '@/data/cg/order/cg_order_detail_records'
import type { Report } from '@/data/share/order/order_records'
import { BathType, RegistrationType, TransportationHomeType } from '@/domain/order_options'
import { ServiceType } from '@/domain/service_type'
import { Columns, DailyOptions, FeeLines, HealthLines, Line } from '@/presentation/common/order/order_lines'
import { Card } from '@/presentation/frame/card/card'

import styles from './cg_order_sections.module.css'

interface Props {
  order: CgOrderDetailResponse
  /** For who is on the way to the person. */
  withPhone?: boolean
}

/** All that a caregiver may know of an order that they have taken; what wasn't booked has no card. */
export function CgOrderSections({ order, withPhone }: Props) {
  const { hospitalName, convertedService, reports } = order
  const isAccompaniment = ServiceType.fromId(order.serviceType)?.isAccompaniment
  const knowsMore = order.checkOptions ? order.checkOptions.length > 0 : has(order.knownDiseases)
  return (
    <div className={styles.sections}>
      <Card>
        <Line label="订单号 : ">{order.orderId}</Line>
        <Line label="订单时间 : ">{formattedYMDHMTime(order.orderTime)}</Line>
        <Line label="预定开始时间 : ">{formattedYMDHMTime(order.orderScheduleStartTime)}</Line>
        <Line label="预定结束时间 : ">{formattedYMDHMTime(order.orderScheduleEndTime)}</Line>
        {order.orderActualStartTime && <Line label="实际开始时间 : ">{formattedYMDHMTime(order.orderActualStartTime)}</Line>}
        {order.orderActualEndTime && <Line label="实际结束时间 : ">{formattedYMDHMTime(order.orderActualEndTime)}</Line>}
      </Card>
      <Card title="服务对象">
        <Line>{order.crProfileName}</Line>
        {order.crProfileAddress && <Line label="地址 : ">{order.crProfileAddress}</Line>}
        {withPhone && <Line label="电话 : ">{order.crProfilePhoneNumber}</Line>}
      </Card>
      {convertedService?.inspectionContent && <Card title="检查内容"><Line>{convertedService.inspectionContent}</Line></Card>}
      {ServiceType.fromId(order.serviceType)?.mayBecomeAccompaniment && hospitalName && <h2 className={styles.heading}>陪诊就医</h2>}
      {isAccompaniment && <WayHome order={order} />}
      {hospitalName && (
        <Card title="医院信息">
          {order.registrationType !== null && (
            <Line label="挂号 : ">{RegistrationType.fromId(order.registrationType)?.label}</Line>
          )}
          <Line label="医院 : ">{hospitalName}</Line>
          {order.subjectName && <Line label="科室 : ">{order.subjectName}</Line>}
          {order.hospitalAddress && <Line label="地址 : ">{order.hospitalAddress}</Line>}
          {order.conditionDescription && <Line label="病情描述 : ">{order.conditionDescription}</Line>}
        </Card>
      )}
      {has(order.ancillaries) && <Card title="辅助服务"><Lines texts={order.ancillaries} /></Card>}
      {has(order.requestFees) && <Card title="授权费用"><FeeLines fees={order.requestFees} /></Card>}
      {order.bathType !== null && <Card title="洗澡类别"><Line>{BathType.fromId(order.bathType)?.label}</Line></Card>}
      {knowsMore && (
        <Card title="服务对象更多信息"><HealthLines diseases={order.knownDiseases} options={order.checkOptions} /></Card>
      )}
      {order.surgeryName && (
        <Card title="手术信息">
          <Line label="手术名称 : ">{order.surgeryName}</Line>
          <Line label="手术位置 : ">{order.surgeryLocation}</Line>
          {has(reports) && <Line label="手术相关材料 : ">{namesOf(reports).join('、')}</Line>}
          <p className={styles.hint}>手术详细信息可以帮助照护师为您提供对应的照护服务</p>
        </Card>
      )}
      {has(order.dailyCareOptions) && <Card title="日常照护需求"><DailyOptions options={order.dailyCareOptions} /></Card>}
      {has(order.dailyActivityOptions) && (
        <Card title="日常活动需求"><DailyOptions options={order.dailyActivityOptions} /></Card>
      )}
      {order.dailyServicePeriodName && <Card title="每日服务时长"><Line>{order.dailyServicePeriodName}</Line></Card>}
      {order.serviceDaysAmount !== null && <Card title="服务时间"><ServiceTimes order={order} /></Card>}
      {!order.subjectName && has(reports) && <Card title="已上传报告"><Lines texts={namesOf(reports)} /></Card>}
    </div>
  )
}

const has = <T,>(list: readonly T[] | null): list is readonly T[] => list !== null && list.length > 0
const namesOf = (reports: readonly Report[]) => reports.map(({ reportName }) => reportName ?? '')

const Lines = ({ texts }: { texts: readonly string[] }) =>
  keyed(texts, (text) => text).map(([key, text]) => <Line key={key}>{text}</Line>)

function WayHome({ order: { convertedService, needPickup } }: { order: CgOrderDetailResponse }) {
  const { transportationHomeType: words = null, transportationHomeTypeId: id = null } = convertedService ?? {}
  if (words === '' || (words === null && id === null)) return null
  const type = TransportationHomeType.fromId(id)
  return (
    <Card title="接送回家">
      <Line>{words || type?.label || (needPickup ? '需要接送回家' : '')}</Line>
      {type && <p className={styles.hint}>{type.note}</p>}
    </Card>
  )
}

function ServiceTimes({ order }: { order: CgOrderDetailResponse }) {
  const { dailyHours } = order
  return (
    <Columns>
      {dailyHours === 24 && (
        <>
          <Line label="开始时间     ">{formattedYMDHMTime(order.serviceStartTime)}</Line>
          <Line label="结束时间     ">{formattedYMDHMTime(order.serviceEndTime)}</Line>
        </>
      )}
      {dailyHours !== null && dailyHours < 24 && (
        <>
          <Line label="每天服务开始时间     ">{order.dailyStartTime}</Line>
          <Line label="每天服务结束时间     ">{order.dailyEndTime}</Line>
          <Line label="每天服务小时数     ">{dailyHours}</Line>
          <Line label="服务开始日期     ">{order.serviceStartDate}</Line>
          <Line label="服务结束日期     ">{order.serviceEndDate}</Line>
        </>
      )}
      <Line label="已选择天数             ">{order.serviceDaysAmount}</Line>
    </Columns>
  )
}
