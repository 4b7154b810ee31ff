import { UIHelpers } from '@/core/services/ui_helpers'
import type { AuthResult, PayResult } from '@/domain/pay_result'
import { alipayAvailability, payInAlipay } from '@/platform/alipay'
import { onAppReturn } from '@/platform/app_return'
import { openInApp } from '@/platform/url_launcher'

const results: Record<string, PayResult> = { 9000: 'success', 4000: 'failure', 6001: 'cancel' }

/** If Alipay answers at all, it does so within this time after the person has come back. */
const PATIENCE_MS = 3000

/** `error`: the person may have paid or not. */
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
 * Opens Alipay, where a caregiver allows payouts or refuses them. The server knows what they decided there. `perhaps`: a
 * browser doesn't tell whether Alipay has opened.
 */
export async function requestAlipayAuth(address: string): Promise<AuthResult | 'perhaps'> {
  const hasOpened = await openInApp(address)
  if (hasOpened) return hasOpened === true ? 'success' : hasOpened
  UIHelpers.showToast('打开支付宝失败')
  return 'error'
}
