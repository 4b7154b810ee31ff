import type { Host } from './host'
import type { AppCalls, HostCalls } from './host_calls'
import { playedPhone } from './played_phone'

/** The argument of each call of a channel. */
export type Arguments<Calls> = { [Name in keyof Calls]: Calls[Name] extends (...argument: infer Given) => unknown ? Given[0] : never }

type CallsIn<Table, Name> = Name extends keyof Table ? Table[Name] : never

const handlers = new Map<string, object>()

const serves = (host: Host, channel: string) => host.channels?.some((name) => channel.startsWith(name)) ?? true

/** A named group of calls between the app and its host, in both directions. */
export class MethodChannel<Name extends keyof HostCalls | keyof AppCalls> {
  readonly #name: Name
  readonly #host: Host | undefined

  constructor(name: Name) {
    this.#name = name
    this.#host = [globalThis.nativeHost, playedPhone].find((host) => host && serves(host, name)) ?? undefined
  }

  /** Whether a host answers the calls of this channel. If not, the browser has to do the work. */
  get isServed(): boolean {
    return this.#host !== undefined
  }

  /**
   * Fails when the host fails, or doesn't answer within `patience` seconds. Only seconds in which the app is in front count,
   * since people may stay in another app as long as they like. The type of the answer is not checked.
   */
  async invoke<Method extends keyof CallsIn<HostCalls, Name> & string>(
    method: Method, argument?: Arguments<CallsIn<HostCalls, Name>>[Method], patience = 10,
  ): Promise<unknown> {
    const answer = async () => this.#host?.invoke(this.#name, method, argument) ?? null
    let clock: ReturnType<typeof setInterval> | undefined
    const isLate = new Promise<never>((_, reject) => {
      let left = patience
      clock = setInterval(() => {
        if (document.visibilityState === 'visible' && --left === 0) reject(new Error(`no answer to ${method}`))
      }, 1000)
    })
    return Promise.race([answer(), isLate]).finally(() => clearInterval(clock))
  }

  /** For a call whose answer is yes or no. Anything else, also a failure, counts as no. */
  async agrees<Method extends keyof CallsIn<HostCalls, Name> & string>(
    method: Method, argument?: Arguments<CallsIn<HostCalls, Name>>[Method],
  ): Promise<boolean> {
    return await this.invoke(method, argument).catch(() => null) === true
  }

  handle(calls: CallsIn<AppCalls, Name>): void {
    handlers.set(this.#name, calls)
    globalThis.callApp ??= async (channel, method, argument) => {
      const calls = handlers.get(channel)
      return (await (calls as Record<string, ((argument: unknown) => unknown) | undefined>)?.[method]?.(argument)) ?? null
    }
  }
}
