import { Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import type { PushMessage } from '@/data/share/push/push_records'

import { effectOf } from './push_effects'

export interface News {
  /** The same on every page that knows of it. */
  readonly cause: string
  readonly message: PushMessage
}

const causeOf = ({ orderId, msgType, requestId, reminderContent }: PushMessage) =>
  [orderId, msgType, requestId, reminderContent].join(' ')

/** What is out of date with the next one of it: where the caregiver is, or how the time stands. */
const subjectOf = (message: PushMessage) => {
  const effect = effectOf(message)
  return effect === 'arrival' || effect === 'reminder' ? effect : causeOf(message)
}

/** What a person hasn't been told yet of their running order. */
export class OrderNewsNotifier extends Notifier<{ readonly list: readonly News[] }> {
  readonly #read = new Set<string>()

  constructor() {
    super({ list: [] })
  }

  add(message: PushMessage): void {
    const cause = causeOf(message)
    // Nobody arrives twice, but on a bad line the message may.
    if (effectOf(message) === 'arrival' && this.#read.has(cause)) return
    const others = this.state.list.filter((news) => subjectOf(news.message) !== subjectOf(message))
    this.update({ list: [...others, { cause, message }] })
  }

  read(cause: string): void {
    this.#read.add(cause)
    this.update({ list: this.state.list.filter((news) => news.cause !== cause) })
  }
}

export const orderNewsProvider = notifierProvider(() => new OrderNewsNotifier(), { autoDispose: true })
