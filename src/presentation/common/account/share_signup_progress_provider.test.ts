import { expect, it, vi } from 'vitest'

import type { LocalStorageService } from '@/core/storage/local_storage_service'

import { ShareSignupProgressNotifier } from './share_signup_progress_provider'

it('keeps the next step of each role by itself, and nothing that could not be stored', async () => {
  const setString = vi.fn(async (_key: string, _value: string) => {})
  const progress = new ShareSignupProgressNotifier({ setString } as Partial<LocalStorageService> as LocalStorageService)
  await progress.setCgProgress('cgAgreement')
  await progress.setCrProgress('crPersonalInfo')
  expect(setString.mock.calls).toEqual([
    ['signup_cg_progress', 'cgAgreement'],
    ['signup_cr_progress', 'crPersonalInfo'],
  ])
  setString.mockRejectedValueOnce(new Error('full'))
  await expect(progress.setCrProgress('crServingCity')).rejects.toThrow('full')
  expect(progress.state).toEqual({ cgProgress: 'cgAgreement', crProgress: 'crPersonalInfo' })
})
