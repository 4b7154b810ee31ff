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
  await first.setString('text', 'true')
  await first.setBool('flag', true)
  await first.setInt('progress_1', 12.7)
  await first.setInt('progress_2', 0)

  const next = new LocalStorageService()
  expect(await next.getString('text')).toBe('true')
  expect(await next.getBool('flag')).toBe(true)
  expect(await next.getInt('progress_1')).toBe(12)
  expect(await next.getBool('text')).toBeNull()
  expect(await next.getString('none')).toBeNull()
  expect(await next.getKeys('progress_')).toEqual(['progress_1', 'progress_2'])
  await next.removeAll('progress_')
  expect(await next.getKeys('')).toEqual(['text', 'flag'])
})

it('reads nothing from a damaged entry', async () => {
  localStorage.setItem('preferences.a', '{"')
  expect(await new LocalStorageService().getString('a')).toBeNull()
})

it.each([
  ['full', () => vi.spyOn(localStorage, 'setItem').mockImplementation(() => { throw new Error('full') })],
  ['closed', () => vi.stubGlobal('localStorage', null)],
])('works until the app ends when the storage is %s', async (_, fail) => {
  fail()
  const service = new LocalStorageService()
  await service.setBool('a', true)
  await service.setInt('b', 1)
  await service.remove('b')
  expect([await service.getBool('a'), await service.getInt('b'), await service.getKeys('')]).toEqual([true, null, ['a']])
})
