import { expect, it, vi } from 'vitest'

import { AppException, TransportFailure } from './app_exception'
import { addTo, sendOnce, settled, settledOnce } from './settled'

const lost = async () => { throw new TransportFailure('timeout') }
const refused = async () => { throw new AppException('家庭成员不存在') }

it('tells of a failure only what the server does not have, in its words where it gave any', async () => {
  const [yes, no] = [async () => true, async () => false]
  expect(await sendOnce(yes)).toBe(true)
  for (const send of [lost, refused]) {
    await settledOnce(send, yes)
    await expect(settledOnce(send, no)).rejects.toThrow(send === lost ? '网络连接超时' : '家庭成员不存在')
  }
  await expect(settledOnce(refused, lost)).rejects.toThrow('家庭成员不存在')
  await expect(settled(refused, yes), 'it was so before').rejects.toThrow('家庭成员不存在')
  expect(await sendOnce(lost, lost), 'nobody can tell').toBe(false)
  await expect(settled(lost, lost)).rejects.toThrow('没有收到答复')
})

it('takes nothing for a new entry but that itself', async () => {
  const list: { id: number; name: string }[] = []
  const arrives = async (name = 'mine') => void list.push({ id: list.length, name })
  const add = (send: () => Promise<void>, read = async () => [...list]) => addTo(read, send, ({ name }) => name === 'mine')

  await expect(add(() => arrives('theirs').then(lost)), 'from another phone').rejects.toThrow('网络连接超时')
  await add(() => arrives().then(lost))
  await expect(add(lost), 'an older one').rejects.toThrow('网络连接超时')
  let reads = 0
  await expect(add(() => arrives().then(lost), async () => (reads++ ? lost() as never : [...list]))).rejects.toThrow('是否已添加')
  await add(arrives, lost as never)
  expect(list, 'nobody needs the list to add to it').toHaveLength(4)
})

it('waits a few seconds for certainty, no longer', async () => {
  vi.useFakeTimers()
  const never = () => new Promise<never>(() => {})
  const arrives = vi.fn(async () => {})
  const added = addTo(never, arrives)
  const changed = settled(lost, never).catch((error: Error) => error.message)
  await vi.advanceTimersByTimeAsync(20_000)
  await added
  expect(arrives).toHaveBeenCalledOnce()
  expect(await changed).toContain('没有收到答复')
  vi.useRealTimers()
})
