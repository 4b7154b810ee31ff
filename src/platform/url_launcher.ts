import { returnToApp } from './app_return'
import { deviceState, showSystemDialog } from './device'

/** The apps of the phone, by the kind of address that each of them opens. */
const apps = new Map([
  appOf('tel', '电话'), appOf('sms', '短信'), appOf('mailto', '邮箱'), appOf('market', '应用市场'), appOf('geo', '地图'),
  appOf('androidamap', '地图 androidamap'), appOf('baidumap', '地图 baidumap'), appOf('qqmap', '地图 qqmap'),
  appOf('alipays', '支付宝'),
])

function appOf(scheme: string, name: string) {
  return [scheme, { name, state: deviceState(`app.${scheme}`, name, { installed: '已安装', missing: '未安装' }) }] as const
}

const schemeOf = (address: string) => /^[a-z][a-z\d+.-]*(?=:)/i.exec(address)?.[0].toLowerCase() ?? ''
const isWebPage = (address: string) => ['http', 'https'].includes(schemeOf(address))

function appFor(address: string) {
  const app = apps.get(schemeOf(address))
  return app?.state.get() === 'installed' ? app : undefined
}

/** Whether anything on the phone opens this address. */
export async function canOpen(address: string): Promise<boolean> {
  return isWebPage(address) || appFor(address) !== undefined
}

/** Hands the address to an app that is no browser. Answers whether there was one, without waiting for the way back. */
export async function openInApp(address: string): Promise<boolean> {
  const app = appFor(address)
  if (app && address.startsWith(PAYOUT)) void authorizePayout(app.name, address)
  else if (app) void showSystemDialog(app.name, { back: '返回应用' }, address)
  return app !== undefined
}

const PAYOUT = 'alipays://payout?'

/** Alipay asks whether money may be paid out to the person. The platform hears of it before the app does. */
async function authorizePayout(app: string, address: string): Promise<void> {
  const answers = { yes: '同意', no: '拒绝', left: '不作回答，直接返回应用' }
  const answer = await showSystemDialog(app, answers, '晴禾康居申请向您的账户付款')
  const state = new URLSearchParams(address.slice(PAYOUT.length)).get('state')
  if (answer === 'yes') await fetch(`/sandbox/authorizations/${state}`, { method: 'POST' })
  returnToApp()
}

/** Hands the address to whatever opens it, a browser included. */
export async function openAnywhere(address: string): Promise<boolean> {
  if (!isWebPage(address)) return openInApp(address)
  Object.assign(document.createElement('a'), { href: address, target: '_blank', rel: 'noopener noreferrer' }).click()
  return true
}
