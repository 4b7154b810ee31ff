import { expect, it, vi } from 'vitest'

import type { ValueProvider } from '@/core/state/provider'
import { Scope } from '@/core/state/scope'
import { uuidProvider } from '@/session/auth_provider'

import { draft, endDrafts } from './draft'

vi.mock('@/session/auth_provider', async () => {
  const { valueProvider } = await import('@/core/state/provider')
  return { uuidProvider: valueProvider('anna') }
})

it('stays for whoever signs in again, and is gone for the next person and when the way is done', () => {
  const scope = new Scope()
  const [name, address] = [draft(''), draft('')]
  const seen: string[] = []
  scope.listen(name, (text) => seen.push(text))
  scope.set(name, '王芳')
  scope.set(address, '中山北路200号')
  expect(scope.read(address)).toBe('中山北路200号')
  for (const uuid of ['', 'anna']) scope.set(uuidProvider as ValueProvider<string>, uuid)
  expect(scope.read(address)).toBe('中山北路200号')
  scope.set(uuidProvider as ValueProvider<string>, 'ben')
  expect(seen).toEqual(['王芳', ''])
  expect(scope.read(address)).toBe('')
  scope.set(name, '李强')
  endDrafts(scope)
  expect(seen).toEqual(['王芳', '', '李强', ''])
})
