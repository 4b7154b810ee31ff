import { useState } from 'react'

import { useLoad } from '@/core/navigation/page'
import { look } from '@/core/network/look'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useWatch } from '@/core/state/react'
import { yuan } from '@/core/utils/money'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { keyed } from '@/core/widgets/keyed'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { Spread } from '@/core/widgets/spread/spread'
import { FeeCard, OvertimeLines } from '@/presentation/common/order/fee_card'
import { paymentChoiceProvider } from '@/presentation/common/payment/payment_choice'
import { Pictures } from '@/presentation/common/pictures/pictures'
import { BenefitCard } from '@/presentation/features/cr/common/benefit_card'
import { Card, CardRow } from '@/presentation/frame/card/card'
import { SwitchRow } from '@/presentation/frame/card/choice_rows'

import { crOrderProgressProvider } from './cr_order_progress_notifier'
import { causeOf, type FeeRequest } from './fee_request'
import styles from './requesting_fee_sheet.module.css'
import { useAuthorize } from './use_authorize'

const titles = { fee: '授权支付', conversion: '陪诊就医授权支付', overtime: '超时费用支付' }

interface Props {
  request: FeeRequest
  /** Closes the sheet without an answer. If this is missing, the person has to pay or refuse. */
  onClose?: () => void
}

/** Shows what the caregiver asks the care receiver to pay. They pay or refuse; overtime can only be paid. */
export function RequestingFeeBS({ request: asked, onClose }: Props) {
  const progress = useNotifier(crOrderProgressProvider)
  const known = useWatch(crOrderProgressProvider, ({ data }) => data?.requests.find((other) => causeOf(other) === causeOf(asked)))
  const request = known ?? asked
  const [isRefusing, setIsRefusing] = useState(false)
  /** Whether the person uses a free accompaniment of their membership instead of paying. Only a conversion offers this. */
  const [isFree, setIsFree] = useState<boolean>()
  const method = useWatch(paymentChoiceProvider, ({ data }) => data?.method)
  useLoad(useNotifier(paymentChoiceProvider), (choice) => choice.load())
  const authorize = useAuthorize()

  const refuse = async () => {
    if (!progress.state.data?.order.refuseItems?.length) await look(() => progress.load())
    setIsRefusing(true)
  }
  if (isRefusing) return <Refusal request={request} onBack={() => setIsRefusing(false)} />

  const pay = () => authorize(request, isFree)
  return (
    <SheetSurface
      title={titles[request.kind]}
      onClose={onClose}
      foot={request.kind === 'overtime' ? <BaseButton wide onPressed={pay}>立即支付</BaseButton> : (
        <div className={styles.answers}>
          <BaseOutlinedButton wide onPressed={refuse}>拒绝</BaseOutlinedButton>
          <BaseButton wide onPressed={pay}>授权付费</BaseButton>
        </div>
      )}
    >
      <div className={styles.content}>
        {request.kind === 'fee' && <Expense of={request} />}
        {request.kind === 'overtime' && <Overtime of={request} />}
        {request.kind === 'conversion' && <Conversion of={request} isFree={isFree ?? false} onFree={setIsFree} />}
        <p className={styles.method}>
          当前默认支付方式: {method?.name}
          <small>修改默认支付方式，需前往支付方式页面设置</small>
        </p>
      </div>
    </SheetSurface>
  )
}

type Of<Kind> = { of: Extract<FeeRequest, { kind: Kind }> }

const Expense = ({ of: { price, details: { feeName, invoices } } }: Of<'fee'>) => (
  <>
    <Card>
      <p className={styles.fact}><Spread end={feeName}>费用名称</Spread></p>
      <p className={styles.fact}><Spread end={price !== null && <strong>{yuan(price)}</strong>}>价格</Spread></p>
    </Card>
    <Card title="相关票据" className={styles.receipts}>
      <p className={styles.note}>请仔细查看费用票据，确定价格是正确的</p>
      {invoices && <Pictures pictures={invoices.map(({ invoiceName, invoiceUrl }) => ({ name: invoiceName ?? '', image: invoiceUrl ?? '' }))} />}
    </Card>
  </>
)

const Overtime = ({ of: { price, details: { overtime, overtimeNote, feeDetail } } }: Of<'overtime'>) => (
  <>
    <div>
      <p className={styles.late}>超时时间： {overtime ?? '--'}</p>
      <p className={styles.note}>{overtimeNote}</p>
    </div>
    <OvertimeLines lines={feeDetail ?? []} total={price} />
  </>
)

interface ConversionProps extends Of<'conversion'> {
  isFree: boolean
  onFree: (isFree: boolean) => void
}

function Conversion({ of: { price: full, details }, isFree, onFree }: ConversionProps) {
  const price = isFree ? 0 : full
  const remaining = details.freeCheckupCompanionRemaining ?? 0
  return (
    <>
      <p className={styles.note}>
        经过上门检查，照护师发现用户需要前往医院就医，请查看以下照护师提供的详细信息，并决定是否授权陪诊就医
      </p>
      <Card>
        <p className={styles.fact}><Spread end={details.hospitalName}>医院</Spread></p>
        <p className={styles.fact}><Spread end={details.subjectName}>科室</Spread></p>
        {details.conditionDescription && <p className={styles.note}>{details.conditionDescription}</p>}
      </Card>
      {remaining > 0 && (
        <BenefitCard title="钻石会员福利!">
          <SwitchRow checked={isFree} onChanged={onFree}>可用免费陪诊就医 (剩余{remaining}次)</SwitchRow>
        </BenefitCard>
      )}
      <FeeCard lines={[{ name: '陪诊就医', price }]} total={price} />
    </>
  )
}

function Refusal({ request, onBack }: { request: FeeRequest; onBack: () => void }) {
  const progress = useNotifier(crOrderProgressProvider)
  const reasons = useWatch(crOrderProgressProvider, ({ data }) => data?.order.refuseItems) ?? []
  const reject = async (id: number) => {
    await progress.requestReject(request, id)
    UIHelpers.showToast('授权已拒绝')
  }
  return (
    <SheetSurface title="拒绝费用授权？" foot={<BaseOutlinedButton wide onPressed={onBack}>返回</BaseOutlinedButton>}>
      <Card>
        {keyed(reasons, ({ id }) => id).map(([key, { id, title, note }]) => (
          <CardRow key={key} onTap={() => reject(id)}>
            <span>{title}<small className={styles.note}>{note}</small></span>
          </CardRow>
        ))}
        {!reasons.length && <p className={styles.note}>暂时没有可选的原因，请稍后重试</p>}
      </Card>
    </SheetSurface>
  )
}
