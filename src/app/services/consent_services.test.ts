import { afterEach, expect, it, vi } from 'vitest'

import { Scope } from '@/core/state/scope'
import { authProvider } from '@/session/auth_provider'

import { startAfterConsent } from './consent_services'

afterEach(() => void vi.useRealTimers())

it('starts what sees the device once, and not before its owner has agreed', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('window', {})
  const scope = new Scope()
  const service = vi.fn(async () => {})
  startAfterConsent(scope, [service])
  const auth = scope.read(authProvider.notifier)
  await auth.checkAuthStatus()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(service).not.toHaveBeenCalled()
  await auth.acceptAgreement()
  await auth.checkAuthStatus()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(service).toHaveBeenCalledOnce()
})
