import { expect, it } from 'vitest'

import { AppException, TransportFailure } from './app_exception'
import { Addition, settledOnce } from './settled'

it('adds once, whatever happens to the answers', async () => {
  const list: string[] = []
  const addition = new Addition()
  const count = async () => list.length
  const lost = async () => { throw new TransportFailure('timeout') }
  const arrives = async () => void list.push('new')
  const add = (send: () => Promise<void>, read = count) => addition.add(send, read)

  await expect(add(lost)).rejects.toThrow('网络连接超时')
  await expect(add(async () => { throw new AppException('太长') })).rejects.toThrow('太长')
  let reads = 0
  await expect(add(() => arrives().then(lost), () => (reads++ ? lost() as never : count()))).rejects.toThrow()
  await add(arrives)
  expect(list).toHaveLength(1)

  for (const length of [2, 3]) {
    await addition.add(() => arrives().then(lost), count)
    expect(list).toHaveLength(length)
  }
})

it('is done with a deletion that an earlier try has carried out, and hands on every other refusal', async () => {
  const refuse = async () => { throw new AppException('家庭成员不存在') }
  const offline = async () => { throw new TransportFailure('connectionError') }
  await settledOnce(refuse, async () => true)
  await expect(settledOnce(refuse, async () => false)).rejects.toThrow('家庭成员不存在')
  await expect(settledOnce(refuse, offline)).rejects.toThrow('家庭成员不存在')
  await expect(settledOnce(offline, offline)).rejects.toThrow('网络连接超时')
})
