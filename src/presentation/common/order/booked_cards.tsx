import type { ComponentType, ReactNode } from 'react'

import { formattedYMDHMTime } from '@/core/utils/date_texts'
import { keyed } from '@/core/widgets/keyed'
import type { Booked, BookedInFull, OptionInfo } from '@/data/share/order/order_records'
import { RegistrationType } from '@/domain/order_options'
import { ServiceType } from '@/domain/service_type'
import { Card } from '@/presentation/frame/card/card'

import styles from './booked_cards.module.css'
import { Columns, DailyOptions, Fact, type FactProps, HealthLines, Line } from './order_lines'

/*
 * Cards that show what was booked, for both roles. A page says which of them it has, and in which order. If nothing of a
 * card was booked, the card is missing; if a fact isn't known, its line is.
 */

type Text = string | null | undefined

export const has = <T,>(list: readonly T[] | null): list is readonly T[] => list !== null && list.length > 0

export const BookedCards = ({ children }: { children: ReactNode }) => <div className={styles.cards}>{children}</div>

interface TextProps {
  title: string
  children: Text
}

export const TextCard = ({ title, children }: TextProps) => children && <Card title={title}><Line>{children}</Line></Card>

export const ListCard = ({ title, texts }: { title: string; texts: readonly string[] | null }) => has(texts) && (
  <Card title={title}>{keyed(texts, (text) => text).map(([key, text]) => <Line key={key}>{text}</Line>)}</Card>
)

interface TimesProps {
  order: {
    readonly orderId: number
    readonly orderTime: string
    readonly orderScheduleStartTime: Text
    readonly orderScheduleEndTime: Text
    readonly orderActualStartTime: Text
    readonly orderActualEndTime?: Text
  }
}

export const OrderTimesCard = ({ order }: TimesProps) => (
  <Card>
    <Line label="订单号 : ">{order.orderId}</Line>
    <Fact label="订单时间 : ">{formattedYMDHMTime(order.orderTime)}</Fact>
    <Fact label="预定开始时间 : ">{formattedYMDHMTime(order.orderScheduleStartTime)}</Fact>
    <Fact label="预定结束时间 : ">{formattedYMDHMTime(order.orderScheduleEndTime)}</Fact>
    <Fact label="实际开始时间 : ">{formattedYMDHMTime(order.orderActualStartTime)}</Fact>
    <Fact label="实际结束时间 : ">{formattedYMDHMTime(order.orderActualEndTime)}</Fact>
  </Card>
)

export const PersonCard = ({ name, address, phone }: Partial<Record<'name' | 'address' | 'phone', Text>>) => (
  <Card title="服务对象">
    <Line>{name}</Line>
    <Fact label="地址 : ">{address}</Fact>
    <Fact label="电话 : ">{phone}</Fact>
  </Card>
)

/** The heading above a visit to a hospital that has come of a check-up at home. */
export const HospitalHeading = ({ order }: { order: Pick<Booked, 'hospitalName'> & { readonly serviceType: number } }) =>
  order.hospitalName && ServiceType.fromId(order.serviceType)?.mayBecomeAccompaniment
    && <h2 className={styles.heading}>陪诊就医</h2>

interface HospitalProps {
  order: Pick<Booked, 'hospitalName' | 'registrationType'>
  /** Keeps the line "挂号" empty if the server knows of no registration. Otherwise the line is missing. */
  withRegistration?: boolean
  /** Further lines, which differ between the roles. */
  children: ReactNode
}

export function HospitalCard({ order, withRegistration, children }: HospitalProps) {
  const Registration = withRegistration ? Line : Fact
  return order.hospitalName && (
    <Card title="医院信息">
      <Registration label="挂号 : ">{RegistrationType.fromId(order.registrationType)?.label}</Registration>
      <Line label="医院 : ">{order.hospitalName}</Line>
      {children}
    </Card>
  )
}

export const WayHomeCard = ({ way, hint }: { way: Text; hint: Text }) => (
  <Card title="接送回家">
    <Line>{way}</Line>
    {hint && <p className={styles.hint}>{hint}</p>}
  </Card>
)

export const HealthCard = ({ order }: { order: Pick<BookedInFull, 'knownDiseases' | 'checkOptions'> }) =>
  (has(order.knownDiseases) || has(order.checkOptions)) && (
    <Card title="服务对象更多信息"><HealthLines diseases={order.knownDiseases} options={order.checkOptions} /></Card>
  )

interface SurgeryProps {
  order: Pick<BookedInFull, 'surgeryName' | 'surgeryLocation'>
  whom?: '您' | '用户'
  /** The documents about the surgery. */
  children: ReactNode
}

export const SurgeryCard = ({ order, whom = '您', children }: SurgeryProps) => order.surgeryName && (
  <Card title="手术信息">
    <Line label="手术名称 : ">{order.surgeryName}</Line>
    <Fact label="手术位置 : ">{order.surgeryLocation}</Fact>
    {children}
    <p className={styles.hint}>手术详细信息可以帮助照护师为{whom}提供对应的照护服务</p>
  </Card>
)

export const NeedsCard = ({ title, options, inFull }: { title: string; options: readonly OptionInfo[] | null; inFull?: boolean }) =>
  has(options) && <Card title={title}><DailyOptions options={options} inFull={inFull} /></Card>

interface ServiceTimesProps {
  order: Pick<Booked,
    | 'serviceDaysAmount' | 'dailyHours' | 'serviceStartTime' | 'serviceEndTime' | 'dailyStartTime' | 'dailyEndTime'
    | 'serviceStartDate' | 'serviceEndDate'>
  days?: string
  /** Formats the start and the end of a service around the clock. */
  timeOf?: (time: Text) => Text
  /** Draws one line, or nothing if its value isn't known. */
  row?: ComponentType<FactProps>
}

/** For services of several days: around the clock from a start to an end, or at certain hours of each day. */
export function ServiceTimesCard({
  order, days = '已选择天数             ', timeOf = formattedYMDHMTime, row: Row = Fact,
}: ServiceTimesProps) {
  const { serviceDaysAmount, dailyHours: hours } = order
  return serviceDaysAmount !== null && (
    <Card title="服务时间">
      <Columns>
        {hours === 24 && (
          <>
            <Row label="开始时间     ">{timeOf(order.serviceStartTime)}</Row>
            <Row label="结束时间     ">{timeOf(order.serviceEndTime)}</Row>
          </>
        )}
        {hours !== null && hours < 24 && (
          <>
            <Row label="每天服务开始时间     ">{order.dailyStartTime}</Row>
            <Row label="每天服务结束时间     ">{order.dailyEndTime}</Row>
            <Row label="每天服务小时数     ">{hours}</Row>
            <Row label="服务开始日期     ">{order.serviceStartDate}</Row>
            <Row label="服务结束日期     ">{order.serviceEndDate}</Row>
          </>
        )}
        <Row label={days}>{serviceDaysAmount}</Row>
      </Columns>
    </Card>
  )
}
