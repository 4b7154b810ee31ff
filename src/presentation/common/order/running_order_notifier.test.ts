import { expect, it, vi } from 'vitest'

import { TransportFailure } from '@/core/network/app_exception'
import { PushMessageType } from '@/domain/push_message_type'

import { OrderInProgressNotifier } from './order_in_progress_provider'
import { RunningOrderNotifier } from './running_order_notifier'

interface Visit {
  readonly done: number
  readonly serviceStatus: string | null
}

/** An order whose server holds answers back until the test lets them go. Each tells how things were when it was asked. */
function follow() {
  const server = { done: 0, isDead: false }
  const held: (() => void)[] = []
  const later = async <T>(answer: T, isHeld: boolean) => {
    if (server.isDead) throw new TransportFailure('timeout')
    if (isHeld) await new Promise<void>((resolve) => { held.push(resolve) })
    return answer
  }
  const isHeld = { order: false, beside: false }
  const sendNotification = vi.fn(async () => {})
  class VisitNotifier extends RunningOrderNotifier<Visit> {
    constructor() {
      super(
        { orderId: 7, push: { sendNotification }, running: new OrderInProgressNotifier() },
        () => later({ done: server.done, serviceStatus: this.state.data?.serviceStatus ?? null }, isHeld.order),
        { serviceStatus: () => later(`after ${server.done}`, isHeld.beside) },
      )
    }

    handlePushMessage(): void {}

    async take(): Promise<void> {
      const done = server.done + 1
      await this.step('next', async () => {
        server.done = done
        if (server.isDead) throw new TransportFailure('timeout')
      }, () => this.state.data!.done >= done, () => {
        this.change({ done })
        this.tell(PushMessageType.cgOrderStart)
      })
    }
  }
  return { visit: new VisitNotifier(), server, held, isHeld, sendNotification }
}

it('is never set back by an answer that was on its way during a step', async () => {
  const { visit, held, isHeld } = follow()
  await visit.load()
  Object.assign(isHeld, { order: true, beside: true })
  const late = visit.load()
  Object.assign(isHeld, { order: false, beside: false })
  await visit.take()
  for (const answer of held) answer()
  await late
  await vi.waitFor(() => expect(visit.state.data).toEqual({ done: 1, serviceStatus: 'after 1' }))
})

it('shows the order while what stands beside it is still being read', async () => {
  const { visit, held, isHeld } = follow()
  isHeld.beside = true
  await visit.load()
  expect(visit.state.data).toEqual({ done: 0, serviceStatus: null })
  held[0]!()
  await vi.waitFor(() => expect(visit.state.data?.serviceStatus).toBe('after 0'))
})

it('gets on however often somebody looks, and never back', async () => {
  const { visit, server, held, isHeld } = follow()
  isHeld.order = true
  const looks = [0, 2, 1].map((done) => { // the third call overtakes the second on its way to the server
    server.done = done
    return visit.load()
  })
  held[1]!()
  await looks[1]
  expect(visit.state.data?.done).toBe(2)
  held[0]!()
  await looks[0]
  expect(visit.state.data?.done).toBe(2)
  server.done = 2
  isHeld.order = false
  held[2]!()
  await looks[2]
  expect(visit.state).toMatchObject({ data: { done: 2 }, state: 'success' })
})

it('tells the other party once of what was done on a dead line, as soon as a look shows it', async () => {
  const { visit, server, sendNotification } = follow()
  await visit.load()
  server.isDead = true
  await expect(visit.take()).rejects.toThrow('网络连接超时')
  expect(sendNotification).not.toHaveBeenCalled()
  server.isDead = false
  await Promise.all([visit.load(), visit.load()])
  await visit.load()
  expect(sendNotification).toHaveBeenCalledOnce()
})
