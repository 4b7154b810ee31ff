import type { Page } from '@/core/navigation/navigator'
import { look } from '@/core/network/look'
import { ask } from '@/core/widgets/dialogs/ask'

import type { CgConsentNotifier, Kind } from './cg_consent_notifier'

/**
 * Whether a request may be sent. If the answer to the last one got lost, the caregiver decides: the care receiver may have
 * that request already, and would pay twice. The server only tells whether they have agreed to it, which `isAgreed` finds
 * out for a fee. Whether they have got it, only the care receiver can see.
 */
export async function maySubmit(
  page: Page, consent: CgConsentNotifier, kind: Kind, isAgreed = async () => false,
): Promise<boolean> {
  if (consent.state.uncertain !== kind) return true
  const [isKnown] = await Promise.all([look(isAgreed), look(() => consent.look())])
  if (consent.state.uncertain !== kind) return false // the care receiver has just answered
  const isWanted = await ask(page, {
    ...isKnown ? {
      title: '用户已授权相同费用', text: '用户已同意支付一笔名称和金额相同的费用，再次申请可能让用户重复付费。',
    } : {
      title: '申请可能已提交', text: '上次申请没有收到回复。请先请用户打开「进行中订单」查看是否已收到，以免重复付费。',
    },
    yes: '再次申请',
    no: '返回',
  })
  return isWanted === true && consent.state.uncertain === kind
}
