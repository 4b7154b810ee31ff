/** What the native host around the app offers to its channels. In a browser there is none. */
interface Host {
  invoke(channel: string, method: string, argument: unknown): Promise<unknown>
}

type Handler = (method: string, argument: unknown) => Promise<unknown>

declare global {
  interface Window {
    nativeHost?: Host
    /** Lets the host call the app; without a handler the answer is empty. */
    callApp?: (channel: string, method: string, argument?: unknown) => Promise<unknown>
  }
}

const handlers = new Map<string, Handler>()

/** A named line between the app and its native host, open in both directions. */
export class MethodChannel {
  readonly #name: string

  constructor(name: string) {
    this.#name = name
  }

  async invoke(method: string, argument?: unknown): Promise<unknown> {
    return window.nativeHost?.invoke(this.#name, method, argument) ?? null
  }

  handle(handler: Handler): void {
    handlers.set(this.#name, handler)
    window.callApp ??= async (channel, method, argument) => (await handlers.get(channel)?.(method, argument)) ?? null
  }
}
