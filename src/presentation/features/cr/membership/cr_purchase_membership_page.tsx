import { usePage } from '@/core/navigation/page'
import { AppException, isUnanswered } from '@/core/network/app_exception'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useScope, useWatch } from '@/core/state/react'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { classNames } from '@/core/widgets/class_names'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { Spread } from '@/core/widgets/spread/spread'
import type { CrMembershipAnnualFeeResponse } from '@/data/cr/membership/cr_membership_records'
import { crMembershipRepositoryProvider } from '@/data/cr/membership/cr_membership_repository'
import type { PaymentMethod } from '@/data/share/pay/pay_records'
import { sharePayRepositoryProvider } from '@/data/share/pay/share_pay_repository'
import type { RecentTermResponse } from '@/data/share/terms/terms_records'
import { termsRepositoryProvider } from '@/data/share/terms/terms_repository'
import { MembershipType } from '@/domain/membership'
import { usePay } from '@/presentation/common/payment/use_pay'
import { AgreementText } from '@/presentation/common/terms/agreement_text'
import { Card, CardRow } from '@/presentation/frame/card/card'
import { CheckRow } from '@/presentation/frame/card/choice_rows'
import { draft, useDraft } from '@/presentation/frame/form/draft'
import { FormCard } from '@/presentation/frame/form/form_card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import { uuidProvider } from '@/session/auth_provider'

import { crJoinMembershipProvider, crMyMembershipProvider, crPurchaseMembershipProvider } from './cr_membership_providers'
import styles from './cr_purchase_membership_page.module.css'

const AGREEMENT = '《晴禾康居会员服务协议》'

/** These stay while the person looks at another page. Only one level takes coupons, so there is one draft for them. */
const agreedLevelsDraft = draft<readonly (number | null)[]>([])
const couponDraft = draft<string | null>(null)
const typedCouponDraft = draft('')

/** Sells one level of membership for a year. */
export const CrPurchaseMembershipPage = () => (
  <QVScaffold title="购买会员">
    <LoadedView of={crPurchaseMembershipProvider}>{(offer) => <Purchase {...offer} />}</LoadedView>
  </QVScaffold>
)

interface Props {
  fee: CrMembershipAnnualFeeResponse
  method: PaymentMethod | undefined
  terms: RecentTermResponse | undefined
}

function Purchase({ fee, method, terms }: Props) {
  const page = usePage()
  const scope = useScope()
  const [agreedLevels, setAgreedLevels] = useDraft(agreedLevelsDraft)
  const [accepted, setCoupon] = useDraft(couponDraft)
  const level = MembershipType.getMembership(fee.type)
  const isAgreed = agreedLevels.includes(fee.type)
  const coupon = level === MembershipType.junior ? accepted : null
  const price = coupon === null ? fee.promotionalPrice || fee.originalPrice : '0'
  const buy = useBuy(fee, method, () => setCoupon(null))
  const consent = useConsent(terms)
  const agree = (agrees: boolean) =>
    setAgreedLevels((levels) => [...levels.filter((other) => other !== fee.type), ...(agrees ? [fee.type] : [])])

  const start = async () => {
    await consent()
    const result = await buy(price, coupon)
    if (result === 'cancel') UIHelpers.showToast('已取消')
    if (result === 'success' || result === 'error') {
      // Otherwise these pages would show the old level, and offer the new one once more.
      for (const shown of [crMyMembershipProvider, crJoinMembershipProvider]) scope.invalidate(shown)
    }
    if (result !== 'success') return
    setCoupon(null)
    UIHelpers.showToast('支付成功')
    page.replace(routes.cr_membership_purchase_success.at())
  }
  const enterCoupon = async () => {
    const code = await page.showSheet<string>((sheet) => <CouponInputBS onClose={() => sheet.close()} onAccepted={sheet.close} />)
    if (code) setCoupon(code)
  }
  return (
    <div className={styles.content}>
      <Card className={classNames(styles.banner, level === MembershipType.senior && styles.highest)}><p>{fee.desc}</p></Card>
      <Fee originalPrice={fee.originalPrice} price={price} coupon={coupon} />
      {level === MembershipType.junior && <BaseOutlinedButton className={styles.coupon} onPressed={enterCoupon}>我有优惠券</BaseOutlinedButton>}
      <FormCard title="付款方式"><CardRow>{method?.name || '—'}</CardRow></FormCard>
      <CheckRow checked={isAgreed} onChanged={agree}>
        <AgreementText text={`我已阅读并同意${AGREEMENT}`} links={[{ text: AGREEMENT, url: terms?.url ?? '', title: AGREEMENT.slice(1, -1) }]} />
      </CheckRow>
      <BaseButton wide enabled={isAgreed} onPressed={start}>立即购买</BaseButton>
      <BaseOutlinedButton wide onPressed={() => page.close()}>返回</BaseOutlinedButton>
    </div>
  )
}

function Fee({ originalPrice, price, coupon }: Record<'originalPrice' | 'price' | 'coupon', string | null>) {
  return (
    <Card>
      <Spread
        end={(
          <>
            {price !== originalPrice && <span className={styles.before}>原价 <s>￥{originalPrice}</s></span>}
            <strong className={styles.price}>￥{price}</strong>
          </>
        )}
      >
        会员年费
      </Spread>
      {coupon !== null && <p className={styles.used}>已使用优惠券 {coupon}</p>}
    </Card>
  )
}

function useConsent(terms: RecentTermResponse | undefined) {
  const repository = useWatch(termsRepositoryProvider)
  const uuid = useWatch(uuidProvider)
  return () => repository.updateTermConsent({ termsVersionId: terms?.id ?? 0, roleCode: 'cr', uuid })
}

/** Pays the amount on the screen. If the answer gets lost, the person's level tells whether they have bought the new one. */
function useBuy(fee: CrMembershipAnnualFeeResponse, method: PaymentMethod | undefined, onRefused: () => void) {
  const payments = useWatch(sharePayRepositoryProvider)
  const memberships = useWatch(crMembershipRepositoryProvider)
  const pay = usePay()
  return async (amount: string | null, coupon: string | null) => {
    const level = fee.type
    if (level === null || !amount || Number.isNaN(Number(amount))) throw new AppException('会员信息有误，请返回后重试')
    const isFree = Number(amount) === 0
    if (!isFree && !method) throw new AppException('请选择付款方式')
    return pay({
      purchase: { name: fee.desc, amount: Number(amount) },
      method: isFree ? null : method ?? null,
      charge: async (chosen, password) => {
        // Even what is free names the method on the screen, unless that needs a password, for which nobody is asked.
        const paying = isFree && !method?.needPassword ? method : chosen
        try {
          const paid = await payments.membershipExecutePayment({
            id: level, amount, paymentId: paying?.id ?? 0, paymentType: paying?.type ?? 0, password, couponCode: coupon,
          })
          return isFree ? { amount: 0 } : paid
        } catch (error) {
          if (coupon !== null && !isUnanswered(error)) onRefused()
          throw error
        }
      },
      isPaid: async () => (await memberships.getCrMembershipInfo()).currentMembership === level,
    })
  }
}

/** Asks for a coupon code, and passes it on once the server has accepted it. */
function CouponInputBS({ onClose, onAccepted }: { onClose: () => void; onAccepted: (code: string) => void }) {
  const memberships = useWatch(crMembershipRepositoryProvider)
  const [code, setCode] = useDraft(typedCouponDraft)
  const verify = async () => {
    await memberships.couponVerify(code)
    onAccepted(code)
  }
  return (
    <SheetSurface
      title="会员优惠券"
      onClose={onClose}
      foot={(
        <div className={styles.buttons}>
          <BaseOutlinedButton wide onPressed={onClose}>返回</BaseOutlinedButton>
          <BaseButton wide enabled={code !== ''} onPressed={verify}>确定</BaseButton>
        </div>
      )}
    >
      <BaseTextField
        labelText="请输入优惠券"
        enterKeyHint="done"
        value={code}
        onChanged={(text) => setCode(text.trim())}
      />
    </SheetSurface>
  )
}
