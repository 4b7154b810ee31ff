import { expect, it, vi } from 'vitest'

import type { ValueProvider } from '@/core/state/provider'
import { Scope } from '@/core/state/scope'
import { uuidProvider } from '@/session/auth_provider'

import { draft } from './draft'

vi.mock('@/session/auth_provider', async () => {
  const { valueProvider } = await import('@/core/state/provider')
  return { uuidProvider: valueProvider('anna') }
})

it('is gone for the next person, also for a page that is still open', () => {
  const scope = new Scope()
  const [name, address] = [draft(''), draft('')]
  const seen: string[] = []
  scope.listen(name, (text) => seen.push(text))
  scope.set(name, '王芳')
  scope.set(address, '中山北路200号')
  expect(scope.read(address)).toBe('中山北路200号')
  scope.set(uuidProvider as ValueProvider<string>, 'ben')
  expect(seen).toEqual(['王芳', ''])
  expect(scope.read(address)).toBe('')
})
