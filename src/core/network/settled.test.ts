import { expect, it, vi } from 'vitest'

import { AppException, TransportFailure } from './app_exception'
import { Addition, settled, settledOnce } from './settled'

const lost = async () => { throw new TransportFailure('timeout') }

it('adds once, whatever happens to the answers, and takes nothing of somebody else for it', async () => {
  const list: { id: number; name: string }[] = []
  let addition = new Addition()
  const arrives = async (name = 'mine') => void list.push({ id: list.length, name })
  const add = (send: () => Promise<void>, read = async () => [...list]) => addition.add(send, read, ({ name }) => name === 'mine')

  await expect(add(() => arrives('theirs').then(lost))).rejects.toThrow('网络连接超时')
  await expect(add(async () => { throw new AppException('太长') })).rejects.toThrow('太长')
  let reads = 0
  await expect(add(() => arrives().then(lost), async () => (reads++ ? lost() as never : [...list]))).rejects.toThrow()
  expect(await add(arrives), 'which may have to be changed').toEqual({ id: 1, name: 'mine' })
  expect(list).toHaveLength(2)
  addition = new Addition()

  for (const length of [3, 4]) {
    await add(() => arrives().then(lost))
    expect(list).toHaveLength(length)
  }
  await add(arrives, lost as never)
  expect(list, 'nobody needs the list to add to it').toHaveLength(5)
  reads = 0
  const late = async () => (reads++ ? [...list] : lost() as never)
  await expect(add(lost, late), 'an older one of that name is no proof').rejects.toThrow('网络连接超时')
})

it('waits a few seconds for certainty, no longer', async () => {
  vi.useFakeTimers()
  const never = () => new Promise<never>(() => {})
  const arrives = vi.fn(async () => {})
  const added = new Addition().add(arrives, never)
  const changed = settled(lost, never).catch((error: Error) => error.message)
  await vi.advanceTimersByTimeAsync(15_000)
  await added
  expect(arrives).toHaveBeenCalledOnce()
  expect(await changed).toContain('网络连接超时')
  vi.useRealTimers()
})

it('adds nothing again whose proof comes after people were told of a failure', async () => {
  vi.useFakeTimers()
  const list: { id: number }[] = []
  let delay = 0
  const read = async () => {
    await new Promise((end) => setTimeout(end, delay))
    return [...list]
  }
  const send = vi.fn(async () => {
    list.push({ id: 1 })
    delay = 20_000
    await lost()
  })
  const addition = new Addition()
  for (let tries = 0; tries < 2; tries++) {
    void addition.add(send, read).catch(() => {})
    await vi.advanceTimersByTimeAsync(30_000)
  }
  expect(send).toHaveBeenCalledOnce()
  vi.useRealTimers()
})

it('is done with a deletion that an earlier try has carried out, and hands on every other refusal', async () => {
  const refuse = async () => { throw new AppException('家庭成员不存在') }
  const offline = async () => { throw new TransportFailure('connectionError') }
  await settledOnce(refuse, async () => true)
  await expect(settledOnce(refuse, async () => false)).rejects.toThrow('家庭成员不存在')
  await expect(settledOnce(refuse, offline)).rejects.toThrow('家庭成员不存在')
  await expect(settledOnce(offline, offline)).rejects.toThrow('网络连接超时')
})
