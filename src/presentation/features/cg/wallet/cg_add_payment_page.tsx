import type { Page } from '@/core/navigation/navigator'
import { usePage } from '@/core/navigation/page'
import { AppException, TransportFailure } from '@/core/network/app_exception'
import { markTold } from '@/core/network/tell_failure'
import { useNotifier, useScope, useWatch } from '@/core/state/react'
import { ask } from '@/core/widgets/dialogs/ask'
import { keyed } from '@/core/widgets/keyed'
import { NetworkImage } from '@/core/widgets/network_image'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Notice } from '@/core/widgets/notice/notice'
import { ALIPAY } from '@/data/share/pay/pay_records'
import { type SharePayRepository, sharePayRepositoryProvider } from '@/data/share/pay/share_pay_repository'
import { onAppReturn } from '@/platform/app_return'
import { requestAlipayAuth } from '@/presentation/common/payment/pay_with_alipay'
import { Card, CardRow } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import Wallet from '~icons/material-symbols/account-balance-wallet-outline-rounded'

import styles from './cg_add_payment_page.module.css'
import { accountsProviders, cgAddPaymentProvider } from './cg_wallet_providers'

/** Binds an account that money can go to. */
export function CgAddPaymentPage() {
  const page = usePage()
  const payments = useWatch(sharePayRepositoryProvider)
  const kinds = useNotifier(cgAddPaymentProvider)
  const scope = useScope()

  const bind = async () => {
    const question = {
      title: '授权申请', text: '我们即将申请获取您的支付宝账号信息，授权完成后，您将可以通过支付宝完成提现操作', yes: '同意授权', no: '取消',
    }
    if (!await ask(page, question)) return
    const { appJumpUrl } = await payments.getAlipayAuthInfo() ?? {}
    if (!page.isOpen) return // the caregiver has gone back, and wants no other app to open
    if (!appJumpUrl) throw new AppException('没有收到授权地址，请稍后重试')
    if (!await returnsFromAlipay(page, appJumpUrl)) return
    const isBound = await askForResult(page, payments)
    if (isBound === undefined) return
    if (isBound) for (const shown of accountsProviders) scope.invalidate(shown)
    await ask(page, { title: isBound ? '授权成功' : '授权失败', yes: '确定' }, { outside: false })
    if (isBound) page.replace(routes.cg_payment.at())
    else void kinds.load()
  }
  return (
    <QVScaffold title="添加收款方式">
      <LoadedView
        of={cgAddPaymentProvider}
        coming={<Coming as="rows" />}
        empty={<Notice icon={Wallet} action="确定" onAction={() => page.close()}>没有可添加的收款方式</Notice>}
      >
        {(kinds) => (
          <Card>
            {keyed(kinds, ({ name }) => name).map(([key, { name, type, iconUrl }]) => (
              <CardRow key={key} onTap={type === ALIPAY ? bind : undefined}>
                <NetworkImage src={iconUrl} className={styles.icon} fallback={<span className={styles.icon} />} />
                {name}
              </CardRow>
            ))}
          </Card>
        )}
      </LoadedView>
    </QVScaffold>
  )
}

/** Opens Alipay and waits until the caregiver is back, or says so. `false` if Alipay didn't open, or they gave up. */
async function returnsFromAlipay(page: Page, address: string): Promise<boolean> {
  let unfollow = () => {}
  const isBack = new Promise<void>((resolve) => {
    unfollow = onAppReturn(resolve)
  })
  try {
    const result = await requestAlipayAuth(address)
    if (result === 'success') await isBack
    if (result !== 'perhaps') return result === 'success'
    const question = { title: '请在支付宝中完成授权', text: '完成后回到这里，查询授权结果', yes: '查询结果', no: '取消' }
    return await ask(page, question) === true
  } finally {
    unfollow()
  }
}

/** `false` only if the server itself says so. `undefined` if it can't be reached, and the caregiver has given up. */
async function askForResult(page: Page, payments: SharePayRepository): Promise<boolean | undefined> {
  try {
    await payments.getAuthResult()
    return true
  } catch (error) {
    markTold(error)
    if (!(error instanceof TransportFailure)) return false
    const question = { title: '没有收到授权结果', text: '请检查网络后再次查询，无需重新授权', yes: '再次查询', no: '取消' }
    return await ask(page, question) ? askForResult(page, payments) : undefined
  }
}
