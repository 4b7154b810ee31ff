import { useWatch } from '@/core/state/react'
import { formattedYMDHMTime } from '@/core/utils/date_texts'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { keyed } from '@/core/widgets/keyed'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { Spread } from '@/core/widgets/spread/spread'
import type { CgNearbyOrderResponse } from '@/data/cg/order/nearby_order_records'
import { BathType, RegistrationType } from '@/domain/order_options'
import { OrderType } from '@/domain/order_type'
import { ServiceType } from '@/domain/service_type'
import { ServicePicture } from '@/presentation/common/catalogue/service_picture'
import { DailyOptions, Line } from '@/presentation/common/order/order_lines'
import { Card } from '@/presentation/frame/card/card'

import styles from './cg_order_detail_bs.module.css'
import { cgOrderProvider } from './cg_order_notifier'
import { Distance, Price, ServiceBadge } from './nearby_order_facts'
import { getPublishTime } from './publish_time'

interface Props {
  order: CgNearbyOrderResponse
  onClose: () => void
  onTake: () => Promise<void>
}

/** All that a caregiver may know of an order before they take it. */
export function CgOrderDetailBS({ order, onClose, onTake }: Props) {
  const isAccepting = useWatch(cgOrderProvider, ({ cgAcceptingState }) => cgAcceptingState)
  const foot = (
    <div className={styles.foot}>
      <div className={styles.facts}>
        <Price order={order} />
        <Distance order={order} />
        <span className={styles.published}>订单发布于{getPublishTime(order.createdMinutesAgo)}</span>
      </div>
      {!isAccepting && <p className={styles.hint}>请先开始接单</p>}
      <div className={styles.ways}>
        <BaseOutlinedButton onPressed={onClose}>返回</BaseOutlinedButton>
        <BaseButton className={styles.take} enabled={isAccepting} onPressed={onTake}>立即接单</BaseButton>
      </div>
    </div>
  )
  return (
    <SheetSurface title="订单详情" onClose={onClose} foot={foot}>
      <div className={styles.sections}>
        <div className={styles.head}>
          <ServicePicture className={styles.picture} src={order.serviceImageUrl} />
          <div className={styles.badge}><ServiceBadge order={order} /></div>
        </div>
        <Sections order={order} />
      </div>
    </SheetSurface>
  )
}

const has = <T,>(list: readonly T[] | null): list is readonly T[] => list !== null && list.length > 0

function Sections({ order }: { order: CgNearbyOrderResponse }) {
  const { hospitalName, bathType, ancillaries, dailyCareOptions, dailyActivityOptions, scheduledStartTime } = order
  const isAppointment = order.orderType === OrderType.appointment.label
  return (
    <>
      <Card title="服务对象">
        <Line>{order.crSimpleName}</Line>
        {order.crAddress && <Line label="地址 : ">{order.crAddress}</Line>}
      </Card>
      {hospitalName && (
        <Card title="医院信息">
          <Line label="挂号 : ">{RegistrationType.fromId(order.registrationType)?.label}</Line>
          <Line label="医院 : ">{hospitalName}</Line>
          {order.subjectName !== '' && <Line label="科室 : ">{order.subjectName}</Line>}
          {order.conditionDescription !== '' && <Line label="病情描述 : ">{order.conditionDescription}</Line>}
        </Card>
      )}
      {bathType !== null && <Card title="洗澡类别"><Line>{BathType.fromId(bathType)?.label}</Line></Card>}
      {has(ancillaries) && (
        <Card title="辅助服务">{keyed(ancillaries, (text) => text).map(([key, text]) => <Line key={key}>{text}</Line>)}</Card>
      )}
      {order.inspectionItems && <Card title="用户表明检查内容"><Line>{order.inspectionItems}</Line></Card>}
      {isAppointment && scheduledStartTime !== null && ServiceType.fromId(order.serviceId)?.isForDays === false && (
        <Card title="服务日期"><Line>{formattedYMDHMTime(scheduledStartTime)}</Line></Card>
      )}
      {has(dailyCareOptions) && <Card title="日常照护需求"><DailyOptions options={dailyCareOptions} /></Card>}
      {has(dailyActivityOptions) && <Card title="日常活动需求"><DailyOptions options={dailyActivityOptions} /></Card>}
      {order.dailyServicePeriodName && <Card title="每日服务时长"><Line>{order.dailyServicePeriodName}</Line></Card>}
      {order.serviceDaysAmount !== null && <Card title="服务时间"><ServiceTimes order={order} /></Card>}
    </>
  )
}

function ServiceTimes({ order }: { order: CgNearbyOrderResponse }) {
  const { dailyHours, serviceStartDate, serviceEndDate } = order
  return (
    <>
      {dailyHours === 24 && (
        <>
          <Time label="开始时间">{formattedYMDHMTime(order.scheduledStartTime)}</Time>
          <Time label="结束时间">{formattedYMDHMTime(order.scheduledEndTime)}</Time>
        </>
      )}
      {dailyHours !== null && dailyHours < 24 && (
        <>
          <Time label="每天服务开始时间">{order.dailyStartTime}</Time>
          <Time label="每天服务结束时间">{order.dailyEndTime}</Time>
          <Time label="每天服务小时数">{dailyHours}</Time>
          {serviceStartDate && <Time label="服务开始日期">{serviceStartDate}</Time>}
          {serviceEndDate && <Time label="服务结束日期">{serviceEndDate}</Time>}
        </>
      )}
      <Time label="服务天数">{order.serviceDaysAmount}</Time>
    </>
  )
}

const Time = ({ label, children }: { label: string; children: string | number | null }) =>
  <p className={styles.time}><Spread end={<strong>{children}</strong>}>{label}</Spread></p>
