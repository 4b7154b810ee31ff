import { usePage } from '@/core/navigation/page'
import { useWatch } from '@/core/state/react'
import { formattedYMDHMTime } from '@/core/utils/date_texts'
import { toDecimalString } from '@/core/utils/money'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { keyed } from '@/core/widgets/keyed'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { Spread } from '@/core/widgets/spread/spread'
import type { CrOrderProgressResponse } from '@/data/cr/order_progress/cr_order_progress_records'
import { RegistrationType } from '@/domain/order_options'
import { FeeCard } from '@/presentation/common/order/fee_card'
import { DailyOptions, HealthLines, Line } from '@/presentation/common/order/order_lines'
import { Card } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'
import Check from '~icons/material-symbols/check-rounded'

import styles from './cr_order_detail_bs.module.css'
import { crOrderProgressProvider } from './cr_order_progress_notifier'

/** The running order in full. */
export function CrOrderDetailBS({ onClose }: { onClose: () => void }) {
  const order = useWatch(crOrderProgressProvider, ({ data }) => data?.order)
  return <SheetSurface title="订单详情" onClose={onClose}>{order && <Sections order={order} />}</SheetSurface>
}

function Sections({ order }: { order: CrOrderProgressResponse }) {
  const page = usePage()
  const { cgScore, hospitalName, ancillaries, checkOptions, dailyCareOptions, serviceFees, totalPrice } = order
  const openBill = () => void page.push(routes.cr_bill_detail.at({ orderId: String(order.orderId), orderType: 'service_order' }))
  return (
    <div className={styles.sections}>
      <Card>
        <Line label="订单号 : ">{order.orderId}</Line>
        <Line label="订单时间 : ">{formattedYMDHMTime(order.orderTime)}</Line>
        <Line label="预定开始时间 : ">{formattedYMDHMTime(order.orderScheduleStartTime)}</Line>
        <Line label="预定结束时间 : ">{formattedYMDHMTime(order.orderScheduleEndTime)}</Line>
        <Line label="实际开始时间 : ">{formattedYMDHMTime(order.orderActualStartTime)}</Line>
      </Card>
      <Card title="照护师信息">
        <p className={styles.line}>
          <Spread end={`评分 : ${cgScore === null ? '' : toDecimalString(cgScore)}`}>{order.cgName}</Spread>
        </p>
        <Line label="性别 : ">{order.cgGender}</Line>
        <Line label="照护师等级 : ">{order.cgLevelName}</Line>
      </Card>
      <Card title="服务对象">
        <Line>{order.crName}</Line>
        <Line label="地址 : ">{order.crAddress}</Line>
        <Line label="电话 : ">{order.crPhoneNumber}</Line>
      </Card>
      {hospitalName && (
        <Card title="医院信息">
          <Line label="挂号 : ">{RegistrationType.fromId(order.registrationType)?.label}</Line>
          <Line label="医院 : ">{hospitalName}</Line>
          <Line label="科目 : ">{order.subjectName}</Line>
        </Card>
      )}
      {ancillaries && ancillaries.length > 0 && (
        <Card title="辅助服务">{keyed(ancillaries, (name) => name).map(([key, name]) => <Line key={key}>{name}</Line>)}</Card>
      )}
      {checkOptions && checkOptions.length > 0 && (
        <Card title="服务对象更多信息"><HealthLines diseases={order.knownDiseases} options={checkOptions} /></Card>
      )}
      {dailyCareOptions && dailyCareOptions.length > 0 && (
        <Card title="日常照护需求"><DailyOptions options={dailyCareOptions} /></Card>
      )}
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
    </div>
  )
}
