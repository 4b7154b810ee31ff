import { returnToApp } from './app_return'
import { browserPosition } from './browser_position'
import type { Permission, PermissionStatus } from './host_calls'
import { MethodChannel } from './method_channel'

export type { Permission, PermissionStatus }

interface Permissions {
  permissionStatus(permission: Permission): Promise<PermissionStatus>
  /** Asks the person where the system still does, and answers what holds afterwards. */
  requestPermission(permission: Permission): Promise<PermissionStatus>
  /** Opens the app's page in the system settings, from which people return as from another app. */
  openAppSettings(): Promise<boolean>
}

const channel = new MethodChannel('com.quvo.app/permissions')
const settings = new MethodChannel('com.quvo.app/settings')

/** As long as people may think about a question of the system. */
const QUESTION_S = 60

const known: readonly unknown[] = ['notAsked', 'granted', 'denied', 'permanentlyDenied'] satisfies PermissionStatus[]
/** Where asking leads nowhere, the settings may. */
const statusIn = (answer: unknown) => (known.includes(answer) ? answer as PermissionStatus : 'permanentlyDenied')

const host: Permissions = {
  permissionStatus: (permission) => channel.invoke('status', permission).then(statusIn, statusIn),
  requestPermission: (permission) => channel.invoke('request', permission, QUESTION_S).then(statusIn, statusIn),
  openAppSettings: () => settings.agrees('openAppSettings'),
}

/** What the last question came to. A browser may go on calling that open, and some web views tell nothing later. */
let answered: PermissionStatus = 'notAsked'

const browser: Permissions = {
  async permissionStatus(permission) {
    if (permission === 'camera') return 'granted' // asked for when a photo is taken
    if (permission === 'notifications') return 'permanentlyDenied' // no message reaches a browser: there is nothing to ask for
    const told = await navigator.permissions?.query({ name: 'geolocation' })
    if (!told || told.state === 'prompt') return answered
    return told.state === 'granted' ? 'granted' : 'permanentlyDenied'
  },

  async requestPermission(permission) {
    if (permission === 'location') {
      const isRefusal = ({ code }: GeolocationPositionError) => code === 1
      answered = await browserPosition().then(() => false, isRefusal) ? 'permanentlyDenied' : 'granted'
    }
    return browser.permissionStatus(permission)
  },

  /** No page opens the settings of its browser. It can ask once more, where that still helps. */
  async openAppSettings() {
    const isGranted = await browser.requestPermission('location') === 'granted'
    if (isGranted) returnToApp()
    return isGranted
  },
}

export const { permissionStatus, requestPermission, openAppSettings } = channel.isServed ? host : browser
