import { afterEach, beforeEach, expect, it, vi } from 'vitest'

import { ApiService } from '@/core/network/api_service'
import { TransportFailure } from '@/core/network/app_exception'
import { RequestWrapper } from '@/core/network/request_wrapper'
import { LocalStorageService } from '@/core/storage/local_storage_service'
import { CgOrderProgressRepository } from '@/data/cg/order_progress/cg_order_progress_repository'
import { PushMessage } from '@/data/share/push/push_records'
import { OrderNewsNotifier } from '@/presentation/common/order/order_news'
import { OrderMemory } from '@/presentation/features/cg/common/order_memory'

import { CgConsentNotifier, feeIn } from './cg_consent_notifier'

beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-01-01T10:00:00+08:00') }))
afterEach(() => void vi.useRealTimers())

/** The requests of a caregiver during order 7, with a server that remembers them. */
function work() {
  const server = {
    fees: new Map<number, { amount: number; expense_request_status: number }>(),
    isAnswerLost: false,
    isLineDead: false,
    /** What it answers about the fees that were agreed to, one answer for each call. The last one stays. */
    agreed: [{ authorized_fees: [] }] as unknown[],
  }
  const receipts: unknown[] = []
  const rawRequest = async (_method: string, path: string, { data: body }: { data?: unknown } = {}) => {
    const form = body instanceof FormData ? Object.fromEntries(body) : {}
    let data: unknown = {}
    if (path.endsWith('/expense-request')) {
      const id = server.fees.size + 1
      server.fees.set(id, { amount: Number(form.amount), expense_request_status: 1 })
      if (server.isAnswerLost) throw new TransportFailure('timeout')
      data = { id }
    } else if (path.endsWith('/expense-images')) {
      if (server.isLineDead) throw new TransportFailure('connectionError')
      receipts.push(Number(form.expense_request_id))
      if (server.isAnswerLost) throw new TransportFailure('timeout')
    } else if (path.endsWith('/authorized-fee')) data = server.agreed.length > 1 ? server.agreed.shift() : server.agreed[0]
    else data = server.fees.get(Number(path.split('/').at(-1)))
    return { statusCode: 200, statusMessage: 'OK', data: { code: 200, data } }
  }
  const sendNotification = vi.fn(async () => true)
  const news = new OrderNewsNotifier()
  const consent = new CgConsentNotifier({
    orderId: 7,
    progress: new CgOrderProgressRepository(new RequestWrapper(new ApiService({ rawRequest })), 'li', 7),
    push: { sendNotification },
    news,
    memory: new OrderMemory(new LocalStorageService(), 'li', 7),
    lookForConversion: async () => false,
    onConverted: () => {},
    onFeeAuthorized: () => {},
  })
  const ask = async (name: string, amount: string, { isAnswerLost = false } = {}) => {
    server.isAnswerLost = isAnswerLost
    await consent.submitExpenseRequest(name, amount, []).catch(() => {})
  }
  const hear = (request_id: number, expense_request_status: number, expense: string) => {
    const { amount } = Object.assign(server.fees.get(request_id)!, { expense_request_status })
    consent.handlePushMessage(PushMessage.read({
      msg_type: 'cr_payment_authorization_result', order_id: 7, request_id, expense_request_status, expense, amount,
    }))
  }
  return { server, consent, receipts, news, sendNotification, ask, hear }
}

const [YES, NO] = [2, 3]

it('takes a yes to either of two requests for the same fee, and is deaf to the no to the other', async () => {
  const { consent, receipts, news, ask, hear } = work()
  await ask('打车费', '35.5', { isAnswerLost: true })
  await ask('打车费', '35.5')
  hear(1, YES, '打车费')
  hear(2, NO, '打车费')
  expect(feeIn(consent.state)).toMatchObject({ requestId: 1, isAuthorized: true })
  await consent.uploadExpenseReceipt([])
  expect([receipts, consent.state.asked, news.state.list]).toEqual([[1], [], []])
})

it('asks for the receipts of two different fees, one after the other', async () => {
  const { consent, receipts, ask, hear } = work()
  await ask('打车费', '35.5', { isAnswerLost: true })
  await ask('午餐费', '80')
  for (const [id, name] of [[1, '打车费'], [2, '午餐费']] as const) hear(id, YES, name)
  while (feeIn(consent.state)) await consent.uploadExpenseReceipt([])
  hear(1, YES, '打车费') // the same push message again
  expect([receipts, consent.state.asked]).toEqual([[1, 2], []])
})

/** The fees that were agreed to, as the server tells them. What follows the "?" differs with each answer. */
const agreed = (time: number, files = ['1.png']) => ({ authorized_fees: [{
  fee_name: '打车费', fee_amount: 35.5,
  fee_receipts: files.map((file) => ({ receipt_name: '', receipt_thumbnail: '', receipt_url: `/${file}?time=${time}` })),
}] })

it.each([['nothing', undefined], ['the receipts', agreed(1)]])('sends receipts again after a dead line, where the server had told %s before', async (_, before) => {
  const { server, consent, receipts, ask, hear } = work()
  await ask('打车费', '35.5')
  hear(1, YES, '打车费')
  server.agreed = [before, agreed(2)]
  server.isLineDead = true
  await expect(consent.uploadExpenseReceipt([])).rejects.toThrow()
  server.isLineDead = false
  await consent.uploadExpenseReceipt([])
  expect([receipts, consent.state.asked]).toEqual([[1], []])
})

it('sends no receipts again that have arrived on a dead line', async () => {
  const { server, consent, receipts, ask, hear } = work()
  await ask('打车费', '35.5')
  hear(1, YES, '打车费')
  server.agreed = [agreed(1), undefined, undefined, agreed(2, ['1.png', '2.png'])]
  server.isAnswerLost = true
  for (let tries = 0; tries < 2; tries++) await expect(consent.uploadExpenseReceipt([])).rejects.toThrow()
  await consent.uploadExpenseReceipt([])
  expect([receipts, consent.state.asked]).toEqual([[1], []])
})

it('looks by itself, and asks the care receiver again only when somebody wants it', async () => {
  vi.stubGlobal('document', { visibilityState: 'hidden' })
  const { server, consent, sendNotification, ask } = work()
  await ask('打车费', '35.5')
  vi.setSystemTime(new Date('2026-01-01T08:00:00+08:00')) // the phone's clock is set back: the wait stays as it was
  await vi.advanceTimersByTimeAsync(20_000)
  expect([sendNotification.mock.calls.length, consent.state.pause]).toEqual([1, 0])
  await consent.refresh('fee')
  expect([sendNotification.mock.calls.length, consent.state.pause]).toEqual([2, 20])

  server.fees.get(1)!.expense_request_status = YES
  await vi.advanceTimersByTimeAsync(20_000)
  expect(feeIn(consent.state), 'behind another app').toMatchObject({ isAuthorized: false })
  vi.stubGlobal('document', { visibilityState: 'visible' })
  await vi.advanceTimersByTimeAsync(20_000)
  expect(feeIn(consent.state)).toMatchObject({ isAuthorized: true, amount: 35.5 })
  consent.dispose()
})
