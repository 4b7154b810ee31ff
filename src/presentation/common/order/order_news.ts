import { Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import type { PushMessage } from '@/data/share/push/push_records'

import { effectOf } from './push_effects'

export interface News {
  /** Names the news, the same on every page, so that the person is told only once. */
  readonly cause: string
  readonly message: PushMessage
}

const causeOf = ({ orderId, msgType, requestId, reminderContent }: PushMessage) =>
  [orderId, msgType, requestId, reminderContent].join(' ')

/** Of news about one subject, only the last counts: where the caregiver is, or how the booked time stands. */
const subjectOf = (message: PushMessage) => {
  const effect = effectOf(message)
  return effect === 'arrival' || effect === 'reminder' ? effect : causeOf(message)
}

/** The news of their running order that a person hasn't been told yet. */
export class OrderNewsNotifier extends Notifier<{ readonly list: readonly News[] }> {
  readonly #read = new Set<string>()

  constructor() {
    super({ list: [] })
  }

  add(message: PushMessage): void {
    const cause = causeOf(message)
    // On a bad line the server may push the same arrival twice.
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
