/* What passes between the app and the Android app around it, by channel and method. `docs/host.md` has it in a table. */

/** What the app asks of its host. */
export interface HostCalls {
  'com.quvo.app/privacy': {
    /** The person agrees to the terms; again at each later start. */
    setAgreePrivacy(isAgreed: true): void
  }
  'com.quvo.app/links': {
    /** Before one of several apps is chosen: whether anything on the phone opens this address. */
    canOpen(address: string): boolean
    /** Opens an app that is no browser: telephone, messages, mail, a map, a market, Alipay. Yes once it was started. */
    openInApp(address: string): boolean
    /** The same with whatever opens the address, a browser included. */
    openAnywhere(address: string): boolean
  }
  'com.quvo.map/service': {
    /** Where the phone is, in GCJ-02; nothing when it can't tell. */
    getCurrentLocationBySdk(): {
      latitude: number
      longitude: number
      accuracy?: number
      altitude?: number
      altitudeAccuracy?: number
      heading?: number
      headingAccuracy?: number
      speed?: number
      speedAccuracy?: number
    } | null
  }
  'com.quvo.map/view': {
    /** A page shows a map. Without `lat` and `lng` it hasn't been told a place yet. */
    create(map: { id: number; lat?: number; lng?: number; zoom: number }): void
    /** The map is gone. */
    dispose(map: { id: number }): void
  }
  [map: `com.quvo.map/view_${number}`]: {
    /** This place comes into the middle; without `zoom` as near as it was. */
    setCenter(look: { lat: number; lng: number; zoom: number | null }): void
    /** All points come into view, `padding` away from the edges. A centre stays in the middle. */
    fitBounds(look: { points: readonly Point[]; centerLat: number | null; centerLng: number | null; padding: number }): void
    /** `iconPath` names a picture that the map has itself. */
    addMarker(marker: {
      lat: number
      lng: number
      title: string
      snippet: string | null
      iconPath: string
      iconData: null
    }): void
    /** Before markers are drawn anew. */
    clearMarkers(): void
    /** `color` is 0xAARRGGBB. */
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
}

/** In degrees. */
export interface Point {
  readonly lat: number
  readonly lng: number
}

/** The argument of each call of a channel. */
export type Arguments<Calls> = { [Name in keyof Calls]: Calls[Name] extends (...argument: infer Given) => unknown ? Given[0] : never }
