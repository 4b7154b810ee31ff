import { announceReturn } from '@/platform/app_return'
import { followLink, isWebPage, schemeOf } from '@/platform/link'

import { deviceState, showSystemDialog } from './device'
import type { Service } from './service'

/** The apps of the phone, by the scheme of the addresses that each of them opens. */
const apps = new Map([
  appOf('tel', '电话'), appOf('sms', '短信'), appOf('mailto', '邮箱'), appOf('market', '应用市场'), appOf('geo', '地图'),
  appOf('androidamap', '地图 androidamap'), appOf('baidumap', '地图 baidumap'), appOf('qqmap', '地图 qqmap'),
  appOf('alipays', '支付宝'),
])

function appOf(scheme: string, name: string) {
  return [scheme, { name, state: deviceState(`app.${scheme}`, name, { installed: '已安装', missing: '未安装' }) }] as const
}

function appFor(address: string) {
  const app = apps.get(schemeOf(address))
  return app?.state.get() === 'installed' ? app : undefined
}

export const links: Service<'com.quvo.app/links'> = {
  canOpen: async (address) => isWebPage(address) || appFor(address) !== undefined,

  async openInApp(address) {
    const app = appFor(address)
    if (app && address.startsWith(PAYOUT)) void authorizePayout(app.name, address)
    else if (app) void showSystemDialog(app.name, { back: '返回应用' }, address)
    return app !== undefined
  },

  async openAnywhere(address) {
    if (!isWebPage(address)) return links.openInApp(address)
    followLink(address)
    return true
  },
}

const PAYOUT = 'alipays://payout?'

/** Plays Alipay, which asks whether the platform may pay money to the person. The platform learns the answer first. */
async function authorizePayout(app: string, address: string): Promise<void> {
  const answers = { yes: '同意', no: '拒绝', left: '不作回答，直接返回应用' }
  const answer = await showSystemDialog(app, answers, '晴禾康居申请向您的账户付款')
  const state = new URLSearchParams(address.slice(PAYOUT.length)).get('state')
  if (answer === 'yes') await fetch(`/sandbox/authorizations/${state}`, { method: 'POST' })
  announceReturn()
}
