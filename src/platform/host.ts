/** The native side of the app, in place before the first script of the page runs. */
export interface Host {
  /** The channels that it serves; without this list, all of them. */
  readonly channels?: readonly string[]
  invoke(channel: string, method: string, argument?: unknown): Promise<unknown>
}

declare global {
  var nativeHost: Host | undefined
  /** Lets the host call the app; without a handler the answer is empty. */
  var callApp: ((channel: string, method: string, argument?: unknown) => Promise<unknown>) | undefined
}
