import { UIHelpers } from '@/core/services/ui_helpers'
import type { AuthResult, PayResult } from '@/domain/pay_result'
import { alipayAvailability, payInAlipay } from '@/platform/alipay'
import { onAppReturn } from '@/platform/app_return'
import { openInApp } from '@/platform/url_launcher'

const results: Record<string, PayResult> = { 9000: 'success', 4000: 'failure', 6001: 'cancel' }

/** Alipay answers as soon as the person is back, if it does at all. */
const PATIENCE_MS = 3000

/** `error` leaves open whether money has moved. */
export async function payWithAlipay(order: string): Promise<PayResult> {
  const availability = await alipayAvailability()
  if (availability !== 'installed') {
    UIHelpers.showToast(availability === 'missing' ? '未安装支付宝' : '支付宝付款只能在安卓应用中使用')
    return 'failure'
  }
  let unfollow = () => {}
  const isLate = new Promise<null>((resolve) => {
    unfollow = onAppReturn(() => setTimeout(() => resolve(null), PATIENCE_MS))
  })
  try {
    const answer = await Promise.race([payInAlipay(order), isLate])
    const result = results[answer ?? ''] ?? 'error'
    if (result === 'failure') UIHelpers.showError('支付失败')
    return result
  } finally {
    unfollow()
  }
}

/**
 * Opens Alipay where a caregiver allows payouts. What they decided there is known to the server. `perhaps`: a browser
 * doesn't tell whether it has opened.
 */
export async function requestAlipayAuth(address: string): Promise<AuthResult | 'perhaps'> {
  const hasOpened = await openInApp(address)
  if (hasOpened) return hasOpened === true ? 'success' : hasOpened
  UIHelpers.showToast('打开支付宝失败')
  return 'error'
}
