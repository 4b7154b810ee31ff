import { expect, it } from 'vitest'

import { AppException, TransportFailure } from './app_exception'
import { Addition } from './settled'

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

  await new Addition().add(() => arrives().then(lost), count)
  expect(list).toHaveLength(2)
})
