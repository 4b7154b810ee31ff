/** The Android app around this web app. It sets `nativeHost` before the first script of the page runs. */
export interface Host {
  /** The channels that the host serves. Without this list, it serves all of them. */
  readonly channels?: readonly string[]
  invoke(channel: string, method: string, argument?: unknown): Promise<unknown>
}

declare global {
  var nativeHost: Host | undefined
  /** The host calls the app by this function. The answer is `null` when no code of the app handles the call. */
  var callApp: ((channel: string, method: string, argument?: unknown) => Promise<unknown>) | undefined
}
