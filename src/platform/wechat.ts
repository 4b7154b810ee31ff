import { type Availability, availabilityBy } from './availability'
import type { HostCalls, WeChatResponse } from './host_calls'
import { MethodChannel } from './method_channel'

export type { WeChatResponse }

type Calls = HostCalls['com.quvo.app/wechat']

const channel = new MethodChannel('com.quvo.app/wechat')

/** The WeChat app on this phone. */
export class WeChat {
  readonly #listeners = new Set<(response: WeChatResponse) => void>()

  register(app: Parameters<Calls['register']>[0]): Promise<boolean> {
    channel.handle({ responded: (response) => this.#listeners.forEach((listen) => listen(response)) })
    return channel.agrees('register', app)
  }

  availability(): Promise<Availability> {
    return availabilityBy(channel)
  }

  /** Returns whether WeChat has taken the request. */
  sendAuth(request: Parameters<Calls['sendAuth']>[0]): Promise<boolean> {
    return channel.agrees('sendAuth', request)
  }

  listen(listener: (response: WeChatResponse) => void): () => void {
    this.#listeners.add(listener)
    return () => void this.#listeners.delete(listener)
  }
}
