import { useWatch } from '@/core/state/react'
import { formattedYMDHMTime } from '@/core/utils/date_texts'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { Spread } from '@/core/widgets/spread/spread'
import type { CgNearbyOrderResponse } from '@/data/cg/order/nearby_order_records'
import { BathType } from '@/domain/order_options'
import { OrderType } from '@/domain/order_type'
import { ServiceType } from '@/domain/service_type'
import { ServicePicture } from '@/presentation/common/catalogue/service_picture'
import {
  BookedCards, HospitalCard, ListCard, NeedsCard, PersonCard, ServiceTimesCard, TextCard,
} from '@/presentation/common/order/booked_cards'
import { type FactProps, Line } from '@/presentation/common/order/order_lines'

import styles from './cg_order_detail_sheet.module.css'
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
      <BookedCards>
        <div className={styles.head}>
          <ServicePicture className={styles.picture} src={order.serviceImageUrl} />
          <div className={styles.badge}><ServiceBadge order={order} /></div>
        </div>
        <Sections order={order} />
      </BookedCards>
    </SheetSurface>
  )
}

function Sections({ order }: { order: CgNearbyOrderResponse }) {
  const { subjectName, conditionDescription, scheduledStartTime, scheduledEndTime } = order
  const isAppointment = order.orderType === OrderType.appointment.label
  return (
    <>
      <PersonCard name={order.crSimpleName} address={order.crAddress} />
      <HospitalCard order={order} withRegistration>
        {subjectName !== '' && <Line label="科室 : ">{subjectName}</Line>}
        {conditionDescription !== '' && <Line label="病情描述 : ">{conditionDescription}</Line>}
      </HospitalCard>
      <TextCard title="洗澡类别">{BathType.fromId(order.bathType)?.label}</TextCard>
      <ListCard title="辅助服务" texts={order.ancillaries} />
      <TextCard title="用户表明检查内容">{order.inspectionItems}</TextCard>
      {isAppointment && ServiceType.fromId(order.serviceId)?.isForDays === false && (
        <TextCard title="服务日期">{formattedYMDHMTime(scheduledStartTime)}</TextCard>
      )}
      <NeedsCard title="日常照护需求" options={order.dailyCareOptions} />
      <NeedsCard title="日常活动需求" options={order.dailyActivityOptions} />
      <TextCard title="每日服务时长">{order.dailyServicePeriodName}</TextCard>
      <ServiceTimesCard
        order={{ ...order, serviceStartTime: scheduledStartTime, serviceEndTime: scheduledEndTime }}
        days="服务天数"
        row={Time}
      />
    </>
  )
}

const Time = ({ label, children }: FactProps) => (children || children === 0) && (
  <p className={styles.time}><Spread end={<strong>{children}</strong>}>{label.trim()}</Spread></p>
)
