import { expect, it, vi } from 'vitest'

import { ApiService } from '@/core/network/api_service'
import { RequestWrapper } from '@/core/network/request_wrapper'
import { LoadNotifier } from '@/core/state/load_notifier'

import { CRUserRepository } from './cr_user_repository'

/** An account on a server that gives these answers, one after the other. */
function accountWith(...answers: object[]) {
  const rawRequest = vi.fn(async (_method: string, _path: string, _options?: { data?: unknown }) =>
    ({ statusCode: 200, statusMessage: 'OK', data: answers.shift() }))
  return { rawRequest, account: new CRUserRepository(new RequestWrapper(new ApiService({ rawRequest })), 'anna') }
}

const profile = (user: object) => ({ code: 200, success: true, message: '操作成功', data: { user } })

it.each([
  ['refused', { code: 400, success: false, message: '系统维护中' }, '系统维护中'],
  ['empty', { code: 200, success: true }, '没有收到数据，请稍后重试'],
  ['unreadable, with a number for a text', profile({ name: '王淑芬', height_cm: 172 }), '服务端返回的数据格式错误'],
])('a profile stays when the next answer is %s', async (_, answer, error) => {
  const { account } = accountWith(profile({ height_cm: '172', completeness_score: 66.6 }), answer)
  const notifier = new LoadNotifier(() => account.getCRUserInfo())
  await notifier.load()
  expect(notifier.state).toMatchObject({ data: { user: { heightCm: '172', completenessScore: 66 } }, state: 'success' })
  await notifier.load()
  expect(notifier.state).toMatchObject({ data: { user: { heightCm: '172' } }, error, state: 'error' })
})

it('a picture travels as the server wants it, and a refusal is a failure', async () => {
  const { account, rawRequest } = accountWith({ code: 200 }, { code: 413, success: false, message: '图片太大' })
  const photo = new File(['jpeg'], '1700.jpg', { type: 'image/jpeg' })
  await account.uploadCRAvatar(photo)
  const form = rawRequest.mock.calls[0]?.[2]?.data as FormData
  expect([...form.keys()]).toEqual(['uuid', 'avatar_image'])
  expect(form.get('avatar_image')).toMatchObject({ name: '1700.jpg', type: 'image/png' })
  await expect(account.uploadCRAvatar(photo)).rejects.toThrow('图片太大')
})
