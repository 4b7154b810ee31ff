import { announceReturn } from '@/platform/app_return'

import { showSystemDialog } from './device'
import { links } from './links'
import type { Service } from './service'

const answers = {
  9000: '确认付款',
  unanswered: '确认付款，应用收不到结果',
  4000: '付款失败',
  6001: '取消付款',
  left: '不付款，直接返回应用',
}

export const alipay: Service<'com.quvo.app/alipay'> = {
  isInstalled: () => links.canOpen('alipays://'),

  async pay(order) {
    const trade = `/sandbox/trades/${new URLSearchParams(order).get('out_trade_no')}`
    const known = await fetch(trade)
    if (!known.ok) return { resultStatus: '4000' }
    const { subject, amount } = await known.json()
    const answer = await showSystemDialog('支付宝', answers, `${subject} ¥${amount.toFixed(2)}`)
    const isPaid = answer === '9000' || answer === 'unanswered'
    // The platform hears of the payment before the app does. It refuses the money if the order was cancelled meanwhile.
    const isTaken = !isPaid || (await (await fetch(`${trade}/pay`, { method: 'POST' })).json()).success
    announceReturn()
    if (!isTaken) return { resultStatus: '4000' }
    if (!answer || answer === 'left' || answer === 'unanswered') return new Promise(() => {})
    return { resultStatus: answer }
  },
}
