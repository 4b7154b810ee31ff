import { Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import type { PushMessage } from '@/data/share/push/push_records'

export interface News {
  /** Unlike any other on this page. */
  readonly cause: string
  readonly message: PushMessage
}

/** What a person hasn't been told yet of their running order. */
export class OrderNewsNotifier extends Notifier<{ readonly list: readonly News[] }> {
  #count = 0

  constructor() {
    super({ list: [] })
  }

  add(message: PushMessage): void {
    const cause = [message.orderId, message.msgType, message.requestId, ++this.#count].join(' ')
    this.update({ list: [...this.state.list, { cause, message }] })
  }

  read(cause: string): void {
    this.update({ list: this.state.list.filter((news) => news.cause !== cause) })
  }
}

export const orderNewsProvider = notifierProvider(() => new OrderNewsNotifier(), { autoDispose: true })
