import { followLink, isWebPage, schemeOf } from './link'
import { MethodChannel } from './method_channel'

/** `perhaps`: a browser hands a link to the phone and never tells what became of it. */
export type Opened = boolean | 'perhaps'

interface Launcher {
  /** Whether anything on the phone opens this address. */
  canOpen(address: string): Promise<boolean>
  /** Hands the address to an app that is no browser. Answers whether there was one, without waiting for the way back. */
  openInApp(address: string): Promise<Opened>
  /** Hands the address to whatever opens it, a browser included. */
  openAnywhere(address: string): Promise<Opened>
}

const channel = new MethodChannel('com.quvo.app/links')

const host: Launcher = {
  canOpen: (address) => channel.agrees('canOpen', address),
  openInApp: (address) => channel.agrees('openInApp', address),
  openAnywhere: (address) => channel.agrees('openAnywhere', address),
}

/** What every phone opens from a link. Of the others, no browser tells whether there is an app for them. */
const COMMON = ['tel', 'sms', 'mailto', 'geo', 'market', 'alipays']

const browser: Launcher = {
  canOpen: async (address) => isWebPage(address) || COMMON.includes(schemeOf(address)),

  async openInApp(address) {
    if (!COMMON.includes(schemeOf(address))) return false
    followLink(address)
    return 'perhaps'
  },

  async openAnywhere(address) {
    if (!isWebPage(address)) return browser.openInApp(address)
    followLink(address)
    return true
  },
}

export const { canOpen, openInApp, openAnywhere } = channel.isServed ? host : browser
