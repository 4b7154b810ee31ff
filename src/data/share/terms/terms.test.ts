import { describe, expect, it, vi } from 'vitest'

import { ApiService } from '@/core/network/api_service'
import { RequestWrapper } from '@/core/network/request_wrapper'

import { TermsNotifier } from './terms_notifier'
import { TermsRepository } from './terms_repository'

/** A server that gives the same answer to every call. */
function serverWith(data: unknown) {
  const rawRequest = vi.fn(async () => ({ statusCode: 200, statusMessage: 'OK', data }))
  return { rawRequest, terms: new TermsRepository(new RequestWrapper(new ApiService({ rawRequest }))) }
}

const refused = { code: 400, success: false, message: '条款已更新' }

describe('terms that wait for consent', () => {
  it.each([
    ['none without data', { code: 200 }, null],
    ['none without a version to accept', { code: 200, data: { url_list: ['a'], terms_version_id: [] } }, null],
    [
      'texts and whole numbers',
      { data: { url_list: ['a', 5], terms_version_id: [3.9, 4] } },
      { urlList: ['a', '5'], termsVersionId: [3, 4] },
    ],
  ])('are %s', async (_, answer, expected) => {
    expect(await serverWith(answer).terms.getPendingGroupedTerms('cg', 'a/b')).toEqual(expected)
  })

  it.each([
    ['refused', refused, '条款已更新'],
    ['unreadable', { code: 200, data: { url_list: ['a'], terms_version_id: ['x'] } }, '服务端返回的数据格式错误'],
  ])('never count as none when the answer is %s', async (_, answer, message) => {
    await expect(serverWith(answer).terms.getPendingGroupedTerms('cg', 'b')).rejects.toThrow(message)
  })
})

describe('a consent', () => {
  it('that the server refuses has failed, for one version as for several', async () => {
    const { terms } = serverWith(refused)
    await expect(terms.batchAgreement('cg', [1, 2], 'b')).rejects.toThrow('条款已更新')
    await expect(terms.updateTermConsent({ termsVersionId: 1, roleCode: 'cg' })).rejects.toThrow('条款已更新')
  })

  it('to nothing is never sent, and to terms that were not found neither', async () => {
    const { terms, rawRequest } = serverWith({ code: 200 })
    await terms.batchAgreement('cg', [], 'b')
    await expect(terms.updateTermConsent({ termsVersionId: 0, roleCode: 'cg' })).rejects.toThrow('条款加载失败')
    expect(rawRequest).not.toHaveBeenCalled()
  })
})

it('a failed load keeps the terms that were there, and the next one forgets the failure', async () => {
  const answers = [{ data: [{ id: 1 }, 'x', { id: 'y' }] }, refused, { data: null }]
  const notifier = new TermsNotifier({
    getRecentTerms: () => serverWith(answers.shift()).terms.getRecentTerms(),
    updateTermConsent: vi.fn(),
  })
  await notifier.getRecentTerms()
  await expect(notifier.getRecentTerms()).rejects.toThrow()
  expect(notifier.state).toMatchObject({
    getRequestState: 'error', termList: [{ id: 1 }], error: '条款已更新',
  })
  const loading = notifier.getRecentTerms()
  expect(notifier.state).toMatchObject({ getRequestState: 'loading', termList: [{ id: 1 }], error: null })
  await loading
  expect(notifier.state).toMatchObject({ getRequestState: 'success', termList: [], updateRequestState: 'idle' })
})
