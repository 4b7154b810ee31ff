/* What passes between the app and the Android app around it. Comments tell when; `docs/host.md` is made of them. */

/** What the app asks of its host. */
export interface HostCalls {
  'com.quvo.app/privacy': {
    /** The person agrees to the terms; again at each later start, and before the phone is registered for push messages. */
    setAgreePrivacy(isAgreed: true): void
  }
  'com.quvo.app/links': {
    /** Before one of several apps is chosen: whether anything on the phone opens this address. `<queries>` decides on the answer. */
    canOpen(address: string): boolean
    /** Opens an app that is no browser: telephone, messages, mail, a map, a market, Alipay. Yes once it was started. */
    openInApp(address: string): boolean
    /** The same with whatever opens the address, a browser included. */
    openAnywhere(address: string): boolean
  }
  'com.quvo.app/permissions': {
    /** Before something needs it, and before the person is told why. */
    status(permission: Permission): PermissionStatus
    /** The person has read why: the system asks now, where it still does. Answers what holds afterwards. */
    request(permission: Permission): PermissionStatus
  }
  'com.quvo.app/settings': {
    /** Before a position is looked for: whether the phone finds one for any app. */
    isLocationServiceEnabled(): boolean
    /** Opens the page of this app in the settings of the system. Yes once that is open. */
    openAppSettings(): boolean
  }
  'com.quvo.app/alipay': {
    /** Before an order string is handed over. */
    isInstalled(): boolean
    /**
     * Opens Alipay with an order string of the server, and hands on its status as it is: `9000` is paid, `4000` failed,
     * `6001` cancelled. After any other, such as `8000`, nobody knows yet, and the app asks the server.
     */
    pay(order: string): { resultStatus: string }
  }
  'com.quvo.app/wechat': {
    /** Once a run, after consent. Yes once the app is registered with WeChat. */
    register(app: { appId: string; universalLink: string }): boolean
    /** Before somebody signs in by WeChat. */
    isInstalled(): boolean
    /** Asks WeChat who signs in. Yes once WeChat has the request; its answer comes by `responded`. */
    sendAuth(request: { scope: string; state: string; nonAutomatic: boolean }): boolean
  }
  'com.quvo.app/push': {
    /** Once a run, after consent. A notification whose tap started the app is kept until then. */
    setup(settings: { appKey: string; channel: string; production: boolean; debug: boolean }): void
    /** A home page opens, before messages are wanted. It answers once there is an id, however long that takes, and never an empty one. */
    getRegistrationID(): string
    /**
     * Whether messages may come: they name people and places, so none may after somebody has signed out, and a no takes
     * away the notifications that are still shown. It holds until the next such call, over restarts too.
     */
    receive(isWanted: boolean): void
  }
  'com.quvo.app/notifications': {
    /** Once a run, before the push service is set up. `icon` names a resource that the host brings along. */
    initialize(settings: { icon: string }): void
  }
  'com.quvo.app/package': {
    /** Before the first request, since servers hear the version with each; before an update is looked for; in the settings. */
    read(): PackageInfo
  }
  'com.quvo.app/system_bars': {
    /** The colours of the app change; this one is written `#rrggbb`. */
    setColour(colour: string): void
  }
  'com.quvo.map/service': {
    /** A page wants to know where the phone is. Nothing when it can't tell. */
    getCurrentLocationBySdk(): Position | null
  }
  'com.quvo.map/view': {
    /** A page shows a map. Without `lat` and `lng` it hasn't been told a place yet. */
    create(map: { id: number; lat?: number; lng?: number; zoom: number }): void
    /**
     * Where the map lies: at first, whenever it moves, and when something covers it. Only `seen` may be seen of it, without
     * the boxes of buttons and messages that lie `above`; nothing at all under a dialog.
     */
    place(map: Box & { id: number; seen: Box | null; above: readonly Box[] }): void
    /** The map is gone. */
    dispose(map: { id: number }): void
  }
  [map: `com.quvo.map/view_${number}`]: {
    /** This place comes into the middle; without `zoom` as near as it was. */
    setCenter(look: { lat: number; lng: number; zoom: number | null }): void
    /** All points come into view, `padding` CSS pixels away from the edges. A centre stays in the middle. */
    fitBounds(look: { points: readonly Point[]; centerLat: number | null; centerLng: number | null; padding: number }): void
    /** A place is marked. */
    addMarker(marker: Marker): void
    /** Before markers are drawn anew. */
    clearMarkers(): void
    /** A way is drawn, `width` CSS pixels wide. `color` is 0xAARRGGBB. */
    drawPolyline(line: { points: readonly Point[]; color: number; width: number; isDotted: boolean | null }): void
    /** Before lines are drawn anew. */
    clearPolylines(): void
  }
}

/** What the host tells the app, or asks it. */
export interface AppCalls {
  'com.quvo.app/url_handler': {
    /** A link was opened. The app takes note and does nothing more. */
    handleUrl(address: string): void
  }
  'com.quvo.app/back': {
    /** Back was pressed. No: there is nothing left to go back to, and the app is to be left. */
    pressed(): boolean
  }
  'com.quvo.app/wechat': {
    /** WeChat has answered: 0 with a code and the `state` of the request, -2 when cancelled, -4 when refused. */
    responded(response: WeChatResponse): void
  }
  'com.quvo.app/push': {
    /** A notification has come and is shown. `extras` is what came along with its words, as it came. */
    notificationReceived(extras: Record<string, unknown> | null): void
    /** The person has tapped it. */
    notificationOpened(extras: Record<string, unknown> | null): void
    /** A message for the app alone, of which the phone shows nothing. Its `content` is JSON text. */
    customMessageReceived(message: { content?: string | null; message?: string | null }): void
  }
  'com.quvo.app/notifications': {
    /** The person has tapped a notification that the phone made itself. `payload` is JSON text. */
    opened(payload: string | null): void
  }
}

export interface PackageInfo {
  readonly appName: string
  readonly packageName: string
  readonly versionName: string
  /** A text, as the device gives it; normally a whole number. */
  readonly buildNumber: string
}

export interface WeChatResponse {
  readonly kind: 'auth' | 'share' | 'pay'
  readonly errCode?: number
  readonly errStr?: string
  readonly code?: string
  readonly state?: string
}

/** The location is meant while the app is in use. */
export type Permission = 'camera' | 'location' | 'notifications'

/**
 * After `denied` the system asks again, and advises to explain the reason first. After `permanentlyDenied` it asks no
 * more: only the settings help.
 */
export type PermissionStatus = 'notAsked' | 'granted' | 'denied' | 'permanentlyDenied'

/** In GCJ-02. */
export interface Position {
  readonly latitude: number
  readonly longitude: number
  readonly accuracy?: number
  readonly altitude?: number
  readonly altitudeAccuracy?: number
  readonly heading?: number
  readonly headingAccuracy?: number
  readonly speed?: number
  readonly speedAccuracy?: number
}

/** In CSS pixels of the web view. */
export interface Box {
  readonly left: number
  readonly top: number
  readonly width: number
  readonly height: number
}

/** In GCJ-02. */
export interface Point {
  readonly lat: number
  readonly lng: number
}

export interface Marker extends Point {
  readonly title: string
  /** A few words beside it. */
  readonly snippet: string | null
  /**
   * Names one of the pictures in `src/platform/map/images/`, which the host brings along as PNG. The middle of its lower
   * edge lies on the place; of `ic_marker_location` the very middle does.
   */
  readonly iconPath: string
  readonly iconData: null
}
