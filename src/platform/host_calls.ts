/*
 * The calls between the app and its host, the Android app around it. The comments tell when a call comes, and a test copies
 * them into `docs/host.md`.
 */

/** Calls from the app to its host. */
export interface HostCalls {
  'com.quvo.app/privacy': {
    /**
     * The person agrees to the terms. The call comes again at each later start, and before the phone is registered for push
     * messages.
     */
    setAgreePrivacy(isAgreed: true): void
  }
  'com.quvo.app/links': {
    /**
     * Before the app uses one of several other apps: whether any app on the phone opens this address. Android says yes only
     * for what `<queries>` in the manifest names.
     */
    canOpen(address: string): boolean
    /**
     * Opens the address in an app other than a browser: telephone, messages, mail, a map, a market, Alipay. Yes once that
     * app was started.
     */
    openInApp(address: string): boolean
    /** Opens the address in any app, a browser included. Yes once that app was started. */
    openAnywhere(address: string): boolean
  }
  'com.quvo.app/permissions': {
    /** Before the app does something that needs the permission, and before it tells the person why. */
    status(permission: Permission): PermissionStatus
    /**
     * The person has read why the app needs the permission. Now the system asks them, if it still does. The answer is the
     * status afterwards.
     */
    request(permission: Permission): PermissionStatus
  }
  'com.quvo.app/settings': {
    /** Before the app looks for a position: whether the location service of the phone is switched on. */
    isLocationServiceEnabled(): boolean
    /** Opens the page of this app in the settings of the system. Yes once that is open. */
    openAppSettings(): boolean
  }
  'com.quvo.app/alipay': {
    /** Before a payment by Alipay. */
    isInstalled(): boolean
    /**
     * Opens Alipay with an order string of the server. The answer has the status that Alipay gives, unchanged: `9000` is
     * paid, `4000` failed, `6001` cancelled. After any other status, such as `8000`, the app asks the server for the result.
     */
    pay(order: string): { resultStatus: string }
  }
  'com.quvo.app/wechat': {
    /** Once after each start, when the person has agreed to the terms. Yes once the app is registered with WeChat. */
    register(app: { appId: string; universalLink: string }): boolean
    /** Before the person signs in by WeChat. */
    isInstalled(): boolean
    /** Asks WeChat who the person is. Yes once WeChat has the request. The host passes on WeChat's answer by `responded`. */
    sendAuth(request: { scope: string; state: string; nonAutomatic: boolean }): boolean
  }
  'com.quvo.app/push': {
    /**
     * Once after each start, when the person has agreed to the terms. If a tap on a notification started the app, the host
     * keeps that notification until this call.
     */
    setup(settings: { appKey: string; channel: string; production: boolean; debug: boolean }): void
    /**
     * A home page opens, before `receive` allows messages. The host answers once there is an id, however long that takes,
     * and never with an empty one.
     */
    getRegistrationID(): string
    /**
     * Whether the phone may show messages. They name people and places, so it must show none after the person has signed
     * out. With `false`, the host also removes the notifications that still show. This holds until the next such call, even
     * after a restart.
     */
    receive(isWanted: boolean): void
  }
  'com.quvo.app/notifications': {
    /** Once after each start, before `setup` of the push service. `icon` names a resource of the host. */
    initialize(settings: { icon: string }): void
  }
  'com.quvo.app/package': {
    /**
     * Before the first request, since each request tells the server the version. Also before the app looks for an update,
     * and when its settings open.
     */
    read(): PackageInfo
  }
  'com.quvo.app/system_bars': {
    /** The colours of the app change. `colour` is written `#rrggbb`. */
    setColour(colour: string): void
  }
  'com.quvo.map/service': {
    /** A page needs the position of the phone. The answer is `null` when the phone doesn't find it. */
    getCurrentLocationBySdk(): Position | null
  }
  'com.quvo.map/view': {
    /** A page opens a map. Without `lat` and `lng`, the page doesn't know yet which place to show. */
    create(map: { id: number; lat?: number; lng?: number; zoom: number }): void
    /**
     * Tells where the map lies: after `create`, whenever it moves, and when something covers it. Only its part `seen` may
     * show, without the boxes `above`, where buttons and messages lie. With `null` for `seen`, such as under a dialog,
     * nothing of the map may show.
     */
    place(map: Box & { id: number; seen: Box | null; above: readonly Box[] }): void
    /** The page no longer shows the map. */
    dispose(map: { id: number }): void
  }
  [map: `com.quvo.map/view_${number}`]: {
    /** Moves the map so that this place is in the middle. With `null` for `zoom`, the zoom stays as it is. */
    setCenter(look: { lat: number; lng: number; zoom: number | null }): void
    /** Shows all points, at least `padding` CSS pixels away from the edges. If there is a centre, it is in the middle. */
    fitBounds(look: { points: readonly Point[]; centerLat: number | null; centerLng: number | null; padding: number }): void
    /** Marks a place. */
    addMarker(marker: Marker): void
    /** Removes all markers, before the app adds new ones. */
    clearMarkers(): void
    /** Draws a line through these points, `width` CSS pixels wide. `color` is 0xAARRGGBB. */
    drawPolyline(line: { points: readonly Point[]; color: number; width: number; isDotted: boolean | null }): void
    /** Removes all lines, before the app draws new ones. */
    clearPolylines(): void
  }
}

/** Calls from the host to the app. */
export interface AppCalls {
  'com.quvo.app/url_handler': {
    /** The person has opened a link to the app. The app does nothing then. */
    handleUrl(address: string): void
  }
  'com.quvo.app/back': {
    /** The person has pressed back. No means that there is nothing left to go back to: then the host leaves the app. */
    pressed(): boolean
  }
  'com.quvo.app/wechat': {
    /**
     * WeChat has answered. `errCode` is 0 with a `code` and the `state` of the request, -2 when the person cancelled, -4
     * when they refused.
     */
    responded(response: WeChatResponse): void
  }
  'com.quvo.app/push': {
    /** A notification has come, and the phone shows it. `extras` is the data that came with its text, unchanged. */
    notificationReceived(extras: Record<string, unknown> | null): void
    /** The person has tapped such a notification. */
    notificationOpened(extras: Record<string, unknown> | null): void
    /** A message has come that is only for the app, so the phone doesn't show it. Its `content` is JSON text. */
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
  /** Normally a whole number, but as text. */
  readonly buildNumber: string
}

export interface WeChatResponse {
  readonly kind: 'auth' | 'share' | 'pay'
  readonly errCode?: number
  readonly errStr?: string
  readonly code?: string
  readonly state?: string
}

/** `location` is the permission to find the position while the app is in use. */
export type Permission = 'camera' | 'location' | 'notifications'

/**
 * After `denied`, the system can ask the person again, and wants the app to explain the reason first. After
 * `permanentlyDenied`, the system doesn't ask again: the person can only change it in the settings.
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
  /** A few words beside the marker. */
  readonly snippet: string | null
  /**
   * Names one of the pictures in `src/platform/map/images/`, which the host has as PNG files. The middle of the picture's
   * lower edge lies on the place. Only `ic_marker_location` has its centre there.
   */
  readonly iconPath: string
  readonly iconData: null
}
