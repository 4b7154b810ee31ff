import { useRef } from 'react'

import type { Page } from '@/core/navigation/navigator'
import { AppException } from '@/core/network/app_exception'
import { useScope, useWatch } from '@/core/state/react'
import { yuan } from '@/core/utils/money'
import { ask } from '@/core/widgets/dialogs/ask'
import { crWalletRepositoryProvider } from '@/data/cr/wallet/cr_wallet_repository'
import { ALIPAY, type PaymentMethod } from '@/data/share/pay/pay_records'
import { sharePayRepositoryProvider } from '@/data/share/pay/share_pay_repository'
import { usePay } from '@/presentation/common/payment/use_pay'
import { AmountPage } from '@/presentation/common/wallet/amount_page'
import { mainOf } from '@/presentation/common/wallet/wallet_cards'
import { crPaymentMethodsProvider, crWalletProvider } from '@/presentation/features/cr/common/cr_wallet_providers'
import { EditPage } from '@/presentation/frame/form/edit_page'

/** The type of the wallet as a payment method. It can't recharge itself. */
const WALLET = 3

/** Recharges the wallet, by the main payment method other than the wallet itself. */
export const CrRechargeBalancePage = () => (
  <EditPage title="充值余额" of={crPaymentMethodsProvider}>
    {(methods) => <Recharge method={mainOf(methods.filter(({ type }) => type !== WALLET))} />}
  </EditPage>
)

function Recharge({ method }: { method: PaymentMethod | undefined }) {
  const payments = useWatch(sharePayRepositoryProvider)
  const wallet = useWatch(crWalletRepositoryProvider)
  const pay = usePay()
  const scope = useScope()
  /** The recharge order of the last try, as soon as the server has made it. */
  const last = useRef<{ id: number; amount: number }>(null)
  /** Looks for the bill of this very order: another phone may have recharged the same amount. */
  const isPaid = async () => {
    const id = last.current?.id
    if (id === undefined) return false
    const known = await wallet.getCRMyWalletInfo()
    if (!known) throw new AppException('没有收到数据，请稍后重试') // not `false`: the money may have arrived
    return known.recentBill?.some(({ type, orderId }) => type === 1 && orderId === id) === true
  }

  const recharge = async (text: string, page: Page) => {
    if (!text) throw new AppException('请输入充值金额')
    const amount = Number(text)
    if (!(amount > 0)) throw new AppException('请输入正确的金额')
    if (!method) throw new AppException('请选择付款方式')
    if (method.type !== ALIPAY) throw new AppException('暂不支持该付款方式')
    const result = await pay({
      purchase: { name: '充值余额', amount },
      method: { ...method, needPassword: false },
      charge: async () => {
        last.current = null
        const { orderId, paymentInfo } = await payments.getWalletRechargeInfo(amount) ?? {}
        last.current = { id: Number(orderId ?? NaN), amount }
        return { amount, payString: paymentInfo }
      },
      isPaid,
    })
    // The wallet must not show the old balance to a person who checks there.
    if (result === 'success' || result === 'error') scope.invalidate(crWalletProvider)
    const arrived = last.current?.amount ?? amount // the money may come from an earlier try, for another amount
    const difference = arrived === amount ? undefined : `到账金额 ${yuan(arrived)}`
    return result === 'success'
      && await ask(page, { title: '充值成功', text: difference, yes: '确定', no: '取消' }, { outside: false }) === true
  }
  return (
    <AmountPage
      title="充值余额"
      label="请输入充值金额"
      method={{ heading: '付款方式', name: method?.name, note: '修改付款方式，请前往付款方式页面设置主要付款方式' }}
      submitText="确定"
      confirmation={{ amountLabel: '充值金额', dateLabel: '充值日期', text: '确认充值', onConfirm: recharge }}
    />
  )
}
