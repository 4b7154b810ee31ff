import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'

import { Notifier } from './notifier'
import { notifierProvider, provider, valueProvider } from './provider'
import { Scope } from './scope'

interface Saving { phase: 'idle' | 'loading' | 'success'; name: string | null }

class SavingNotifier extends Notifier<Saving> {
  ended = false
  constructor(name: string | null = 'a') {
    super({ phase: 'idle', name })
  }
  set(changes: Partial<Saving>) {
    this.update(changes)
  }
  protected override onDispose() {
    this.ended = true
  }
}

const failOnError = (error: unknown) => { throw error }

describe('what listeners hear', () => {
  it('is every publish in order with the value before it, also one made by a listener', () => {
    const saving = notifierProvider(() => new SavingNotifier())
    const scope = new Scope(failOnError)
    const notifier = scope.read(saving.notifier)
    const heard: string[] = []
    scope.listen(saving, (next) => { if (next.phase === 'loading') notifier.set({ phase: 'success' }) })
    scope.listen(saving, (next, previous) => heard.push(`${previous.phase} > ${next.phase}, now ${scope.read(saving).phase}`))
    notifier.set({ phase: 'loading' })
    notifier.set({ phase: 'success' })
    expect(heard).toEqual(['idle > loading, now success', 'loading > success, now success'])
  })

  it('does not include changes back to an equal value, and one failing listener does not silence the others', () => {
    const slot = valueProvider<{ id: number } | null>({ id: 1 })
    const errors: unknown[] = []
    const scope = new Scope((error) => errors.push(error))
    const heard = vi.fn()
    scope.listen(slot, () => { throw new Error('one') })
    scope.listen(slot, heard)
    scope.set(slot, { id: 1 })
    scope.set(slot, { id: 2 })
    expect(heard).toHaveBeenCalledExactlyOnceWith({ id: 2 }, { id: 1 })
    expect(errors).toHaveLength(1)
  })
})

describe('what is built on other providers', () => {
  const account = valueProvider({ uuid: 'a', visits: 0 })
  const uuid = provider((ref) => ref.watch(account).uuid)

  it('is built anew when the watched value changes, for a person who reads as for one who listens', () => {
    const made: string[] = []
    const wallet = notifierProvider((ref) => {
      made.push(ref.watch(uuid))
      return new SavingNotifier(ref.watch(uuid))
    })
    const scope = new Scope(failOnError)
    const first = scope.read(wallet.notifier)
    scope.set(account, { uuid: 'a', visits: 1 })
    expect(scope.read(wallet.notifier)).toBe(first)

    scope.set(account, { uuid: 'b', visits: 1 })
    expect(first.ended).toBe(true) // its timers end at once, though the new notifier is built only when it is read
    expect(made).toEqual(['a'])
    first.set({ name: 'late answer for a' })
    expect(scope.read(wallet).name).toBe('b')

    const heard = vi.fn()
    scope.listen(wallet, heard)
    scope.set(account, { uuid: 'c', visits: 1 })
    expect(heard).toHaveBeenCalledExactlyOnceWith({ phase: 'idle', name: 'c' }, { phase: 'idle', name: 'b' })
  })

  it('keeps its state when it depends on one value by two ways that did not change', () => {
    const upper = provider((ref) => ref.watch(uuid).toUpperCase())
    const saving = notifierProvider((ref) => new SavingNotifier(ref.watch(uuid) + ref.watch(upper)))
    const scope = new Scope(failOnError)
    scope.read(saving.notifier).set({ name: 'typed' })
    scope.set(account, { uuid: 'a', visits: 5 })
    expect(scope.read(saving).name).toBe('typed')
  })

  it('starts over when it is invalidated', () => {
    const saving = notifierProvider(() => new SavingNotifier())
    const scope = new Scope(failOnError)
    const heard = vi.fn()
    scope.listen(saving, heard)
    const first = scope.read(saving.notifier)
    first.set({ name: null })
    scope.invalidate(saving)
    expect(heard).toHaveBeenLastCalledWith({ phase: 'idle', name: 'a' }, { phase: 'idle', name: null })
    expect(first.ended).toBe(true)
    scope.read(saving.notifier).set({ name: 'new' })
    expect(heard).toHaveBeenLastCalledWith({ phase: 'idle', name: 'new' }, { phase: 'idle', name: 'a' })
  })
})

it('reaches those who came before a provider could be built', async () => {
  const stored = valueProvider<string | null>(null)
  const name = provider((ref) => {
    const value = ref.watch(stored)
    if (value === null) throw new Error('not there')
    return value
  })
  const greeting = provider((ref) => `Hello ${ref.watch(name)}`)
  const errors: unknown[] = []
  const scope = new Scope((error) => errors.push(error))
  const heard = vi.fn()
  scope.listen(greeting, (next) => heard(next))
  expect(() => scope.read(greeting)).toThrow('not there')
  for (const value of ['Anna', null, 'Bert']) scope.set(stored, value)
  expect(heard.mock.calls).toEqual([['Hello Anna'], ['Hello Bert']])
  expect(errors).not.toHaveLength(0)

  let works = false
  const flaky = provider(() => {
    if (!works) throw new Error('busy')
    return 'done'
  })
  scope.listen(flaky, heard)
  works = true
  expect(scope.read(flaky)).toBe('done')
  await Promise.resolve()
  expect(heard).toHaveBeenLastCalledWith('done', undefined)
})

describe('what lives only while it is watched', () => {
  beforeEach(() => void vi.useFakeTimers())
  afterEach(() => void vi.useRealTimers())

  it('survives a remount in the same task and is dropped in a later one, each key by itself', () => {
    const bill = notifierProvider.family((_ref, id: number) => new SavingNotifier(`bill ${id}`), { autoDispose: true })
    const scope = new Scope(failOnError)
    const stops = [scope.listen(bill(1), () => {}), scope.listen(bill(2), () => {})]
    const [one, two] = [scope.read(bill(1).notifier), scope.read(bill(2).notifier)]
    stops[0]!()
    const again = scope.listen(bill(1), () => {})
    vi.advanceTimersByTime(10_000)
    expect(scope.read(bill(1).notifier)).toBe(one)
    again()
    vi.advanceTimersByTime(10_000)
    expect(one.ended).toBe(true)
    expect(two.ended).toBe(false)
    expect(scope.read(bill(1).notifier)).not.toBe(one)
  })
})

it('each opening of a page has its own state, made with its arguments and shared by all that belongs to it', () => {
  const account = valueProvider('anna')
  const order = notifierProvider(
    (ref, { orderId }: { orderId: number }) => new SavingNotifier(`${orderId} of ${ref.watch(account)}`), { autoDispose: true })
  const fees = notifierProvider((ref) => new SavingNotifier(`fees for ${ref.watch(order).name}`), { autoDispose: true })
  const scope = new Scope(failOnError)
  const [first, second] = [{ args: { orderId: 7 } }, { args: { orderId: 7 } }]
  const heard = vi.fn()
  scope.within(second).listen(order, heard)
  scope.within(first).read(order.notifier).set({ name: 'typed' })
  expect([first, second].map((opening) => scope.within(opening).read(fees).name)).toEqual(['fees for typed', 'fees for 7 of anna'])
  expect(heard).not.toHaveBeenCalled()
  scope.within(first).set(account, 'bert')
  expect(heard).toHaveBeenCalledExactlyOnceWith({ phase: 'idle', name: '7 of bert' }, { phase: 'idle', name: '7 of anna' })
})
