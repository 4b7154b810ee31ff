import { usePage } from '@/core/navigation/page'
import { settledOnce } from '@/core/network/settled'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useScope, useWatch } from '@/core/state/react'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { ask } from '@/core/widgets/dialogs/ask'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { cgWalletRepositoryProvider } from '@/data/cg/wallet/cg_wallet_repository'
import { MethodCard } from '@/presentation/common/wallet/method_card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import type { RouteArgs } from '@/presentation/routes'

import { accountsProviders, cgPaymentDetailProvider } from './cg_wallet_providers'

/** One account that a caregiver's money can go to. They can unbind it here. */
export function CgPaymentDetailPage({ id }: RouteArgs<'cg_payment_detail'>) {
  const page = usePage()
  const wallet = useWatch(cgWalletRepositoryProvider)
  const scope = useScope()
  const account = useWatch(cgPaymentDetailProvider, ({ data }) => data)

  const unbind = async () => {
    const question = { title: '解绑收款方式', text: '确定要解绑该收款方式吗？', yes: '确定', no: '取消' }
    if (!await ask(page, question)) return
    const isGone = async () => (await wallet.getPaymentMethod()).every((account) => account.id !== id)
    await settledOnce(() => wallet.unbindPaymentMethod(id), isGone)
    for (const shown of accountsProviders) scope.invalidate(shown)
    UIHelpers.showToast('解绑成功')
    page.close()
  }
  return (
    <QVScaffold
      title={account?.name || '收款方式详情'}
      foot={account && <BaseOutlinedButton wide onPressed={unbind}>解除绑定</BaseOutlinedButton>}
    >
      <LoadedView of={cgPaymentDetailProvider}>
        {({ name, iconUrl, description }) => <MethodCard {...{ name, iconUrl, description }} />}
      </LoadedView>
    </QVScaffold>
  )
}
