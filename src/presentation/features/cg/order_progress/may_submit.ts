import type { Page } from '@/core/navigation/navigator'
import { ask } from '@/core/widgets/dialogs/ask'

import type { CgConsentNotifier, Kind } from './cg_consent_notifier'

/** No server tells what was asked for by a request whose answer got lost: only the care receiver can see it. */
export const maySubmit = async (page: Page, { state }: CgConsentNotifier, kind: Kind): Promise<boolean> =>
  state.uncertain !== kind || await ask(page, {
    title: '申请可能已提交',
    text: '上次申请没有收到回复。请先请用户打开「进行中订单」查看是否已收到，以免重复付费。',
    yes: '再次申请',
    no: '返回',
  }) === true
