import { announceReturn } from './app_return'
import { browserPosition } from './browser_position'
import type { Permission, PermissionStatus } from './host_calls'
import { MethodChannel } from './method_channel'

export type { PermissionStatus }

interface Permissions {
  permissionStatus(permission: Permission): Promise<PermissionStatus>
  /** Lets the system ask the person, if it still does. Returns the status afterwards. */
  requestPermission(permission: Permission): Promise<PermissionStatus>
  /** Opens the app's page in the system settings. `onAppReturn` tells when the person is back. */
  openAppSettings(): Promise<boolean>
}

const channel = new MethodChannel('com.quvo.app/permissions')
const settings = new MethodChannel('com.quvo.app/settings')

/** In seconds. People may need this long to answer a question of the system. */
const QUESTION_S = 60

const known: readonly unknown[] = ['notAsked', 'granted', 'denied', 'permanentlyDenied'] satisfies PermissionStatus[]
/** An unknown answer, or a failure, counts as `permanentlyDenied`: then the person can still try the settings. */
const statusIn = (answer: unknown) => (known.includes(answer) ? answer as PermissionStatus : 'permanentlyDenied')

const host: Permissions = {
  permissionStatus: (permission) => channel.invoke('status', permission).then(statusIn, statusIn),
  requestPermission: (permission) => channel.invoke('request', permission, QUESTION_S).then(statusIn, statusIn),
  openAppSettings: () => settings.agrees('openAppSettings'),
}

/** The answer to the last question. Some browsers still report `prompt` after it, and some web views report nothing. */
let answered: PermissionStatus = 'notAsked'

const browser: Permissions = {
  async permissionStatus(permission) {
    if (permission === 'camera') return 'granted' // the browser asks by itself when the person takes a photo
    if (permission === 'notifications') return 'permanentlyDenied' // no push message reaches a browser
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

  /** A page can't open the settings of its browser. So this only asks the person once more, if the browser still does. */
  async openAppSettings() {
    const isGranted = await browser.requestPermission('location') === 'granted'
    if (isGranted) announceReturn()
    return isGranted
  },
}

export const { permissionStatus, requestPermission, openAppSettings } = channel.isServed ? host : browser
