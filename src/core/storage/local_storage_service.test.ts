import { afterEach, beforeEach, expect, it, vi } from 'vitest'

import { LocalStorageService } from './local_storage_service'

/** What a browser's `localStorage` does, on a plain object. */
const browserStore = () => Object.create({
  getItem(this: Record<string, string>, key: string) { return this[key] ?? null },
  setItem(this: Record<string, string>, key: string, value: string) { this[key] = value },
  removeItem(this: Record<string, string>, key: string) { delete this[key] },
})

beforeEach(() => void vi.stubGlobal('localStorage', browserStore()))
afterEach(() => void vi.unstubAllGlobals())

it('keeps texts, flags and whole numbers apart, from one start to the next', async () => {
  const first = new LocalStorageService()
  await expect(first.getString('a')).rejects.toThrow('存储服务未初始化')
  await first.init()
  await first.setString('text', 'true')
  await first.setBool('flag', true)
  await first.setInt('progress_1', 12.7)
  await first.setInt('progress_2', 0)

  const next = new LocalStorageService()
  await next.init()
  expect(await next.getString('text')).toBe('true')
  expect(await next.getBool('flag')).toBe(true)
  expect(await next.getInt('progress_1')).toBe(12)
  expect(await next.getBool('text')).toBeNull()
  expect(await next.getString('none')).toBeNull()
  expect(await next.getKeys('progress_')).toEqual(['progress_1', 'progress_2'])
  await next.removeAll('progress_')
  expect(await next.getKeys('')).toEqual(['text', 'flag'])
})

it('reads nothing from a damaged entry and passes on that a value could not be written', async () => {
  const service = new LocalStorageService()
  await service.init()
  localStorage.setItem('preferences.a', '{"')
  expect(await service.getString('a')).toBeNull()
  vi.spyOn(localStorage, 'setItem').mockImplementation(() => { throw new Error('full') })
  await expect(service.setBool('a', true)).rejects.toThrow('full')
})
