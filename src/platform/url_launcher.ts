import { followLink, isWebPage, schemeOf } from './link'
import { MethodChannel } from './method_channel'

/** `perhaps`: a browser passes a link on to the phone, and never tells whether an app has opened it. */
export type Opened = boolean | 'perhaps'

interface Launcher {
  /** Whether anything on the phone opens this address. */
  canOpen(address: string): Promise<boolean>
  /** Opens the address in an app other than a browser. Returns whether there was one, before the person comes back. */
  openInApp(address: string): Promise<Opened>
  /** Opens the address in any app, a browser included. */
  openAnywhere(address: string): Promise<Opened>
}

const channel = new MethodChannel('com.quvo.app/links')

const host: Launcher = {
  canOpen: (address) => channel.agrees('canOpen', address),
  openInApp: (address) => channel.agrees('openInApp', address),
  openAnywhere: (address) => channel.agrees('openAnywhere', address),
}

/** Every phone has an app for these links. For other links, a browser can't tell whether there is one. */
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
