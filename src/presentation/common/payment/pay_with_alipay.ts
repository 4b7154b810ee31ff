import { UIHelpers } from '@/core/services/ui_helpers'
import type { AuthResult, PayResult } from '@/domain/pay_result'
import { isAlipayInstalled, payInAlipay } from '@/platform/alipay'
import { onAppReturn } from '@/platform/app_return'
import { openInApp } from '@/platform/url_launcher'

const results: Record<string, PayResult> = { 9000: 'success', 4000: 'failure', 6001: 'cancel' }

/** Alipay answers as soon as the person is back, if it does at all. */
const PATIENCE_MS = 3000

/** `error` leaves open whether money has moved. */
export async function payWithAlipay(order: string): Promise<PayResult> {
  if (!await isAlipayInstalled()) {
    UIHelpers.showToast('未安装支付宝')
    return 'failure'
  }
  let unfollow = () => {}
  const isLate = new Promise<null>((resolve) => {
    unfollow = onAppReturn(() => setTimeout(() => resolve(null), PATIENCE_MS))
  })
  try {
    const answer = await Promise.race([payInAlipay(order), isLate])
    const result = results[answer?.resultStatus ?? ''] ?? 'error'
    if (result === 'failure') UIHelpers.showError('支付失败')
    return result
  } finally {
    unfollow()
  }
}

/** Opens Alipay where a caregiver allows payouts. What they decided there is known to the server. */
export async function requestAlipayAuth(address: string): Promise<AuthResult> {
  if (await openInApp(address)) return 'success'
  UIHelpers.showToast('打开支付宝失败')
  return 'error'
}
