import { afterEach, beforeEach, expect, it, vi } from 'vitest'

import { currentAppOverlay, UIHelpers } from '@/core/services/ui_helpers'

import { allOf } from './all_of'
import { ApiService } from './api_service'
import { TransportFailure } from './app_exception'
import { dataOf } from './data_of'
import { RequestWrapper } from './request_wrapper'
import { markTold, tellFailure } from './tell_failure'

const lost = new TransportFailure('timeout')

/** The path says after how many milliseconds the answer comes. */
function apiWith(answer: unknown = { code: 0, message: '已保存' }) {
  const rawRequest = async (_method: string, path: string) => {
    await new Promise((resolve) => setTimeout(resolve, Number(path)))
    if (answer === lost) throw lost
    return { statusCode: 200, statusMessage: 'OK', data: answer }
  }
  return new RequestWrapper(new ApiService({ rawRequest }))
}

function seen() {
  const { loading, toast } = currentAppOverlay()
  return [loading.open ? loading.text : null, toast.open ? `${toast.kind}: ${toast.text}` : null]
}
const holds = () => currentAppOverlay().loading.holds

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.runAllTimers()
  vi.useRealTimers()
})

it('keeps the loading overlay until the last call that showed it has ended, and holds back for a write only', async () => {
  const api = apiWith()
  void api.get('300', { loadingMessage: '加载中...' })
  expect(holds()).toBe(false)
  void api.post('200', { loadingMessage: '支付中...' })
  expect(holds()).toBe(true)
  void api.get('100')
  const update = UIHelpers.showLoading('检查更新中...')
  update.dismiss()
  expect(seen()).toEqual(['支付中...', null])
  await vi.advanceTimersByTimeAsync(150)
  expect(seen()).toEqual(['支付中...', null])
  await vi.advanceTimersByTimeAsync(100)
  update.dismiss()
  expect([...seen(), holds()]).toEqual(['加载中...', null, false])
  await vi.advanceTimersByTimeAsync(50)
  expect(seen()).toEqual([null, null])

  void api.post('100', { holds: true })
  expect([...seen(), holds()]).toEqual([null, null, true])
  await vi.advanceTimersByTimeAsync(100)
  expect(holds()).toBe(false)
})

const refused = { code: 1001, message: 'AppException: 余额不足' }

it.each<[string, unknown, (api: RequestWrapper) => Promise<unknown>, string | null]>([
  ['a success', undefined, (api) => api.post('0'), null],
  ['a success to be told', undefined, (api) => api.post('0', { showSuccessToast: true }), 'success: 已保存'],
  ['a refusal', refused, (api) => api.post('0', { showSuccessToast: true }), 'error: 余额不足'],
  ['a silent refusal', refused, (api) => api.get('0', { showErrorToast: false }), null],
  ['a failure', lost, (api) => api.getList('0', { fromJson: String }), 'error: 出错了，请稍后重试'],
  ['a silent failure', lost, (api) => api.get('0', { showErrorToast: false }), null],
  ['a refused deletion', refused, (api) => api.delete('0'), 'error: 余额不足'],
  ['a refusal that the page shows itself', refused, async (api) => markTold((await api.put('0')).refusal), null],
  ['two refusals of what a page needs together, and shows as one', refused, (api) =>
    allOf([api.get('0').then(dataOf), api.get('0').then(dataOf)]).catch(markTold), null],
  ['a failure that a button tells too', lost, (api) => api.patch('0').catch((error: Error) => {
    tellFailure(error)
    UIHelpers.showInfo('已保留您的修改')
    throw error
  }), 'info: 已保留您的修改'],
])('shows for %s', async (_what, answer, call, toast) => {
  const outcome = call(apiWith(answer)).catch((error: unknown) => error)
  await vi.advanceTimersByTimeAsync(1)
  expect(seen()).toEqual([null, toast])
  expect((await outcome) === lost).toBe(answer === lost)
})

it('reads a whole body as the payload where an answer has no envelope', async () => {
  const outcome = apiWith({ n: 5 }).post('0', { useStandardResponse: false, fromJson: JSON.stringify })
  await vi.advanceTimersByTimeAsync(0)
  expect(await outcome).toMatchObject({ success: true, data: '{"n":5}' })
})

it('shows a toast for as long as it takes to read, whatever the loading overlay does', () => {
  const loading = UIHelpers.showLoading('加载中...')
  UIHelpers.showError(`${lost}`)
  vi.advanceTimersByTime(1500)
  loading.dismiss()
  expect(seen()).toEqual([null, 'error: 网络连接超时，请检查网络后重试'])
  UIHelpers.showToast(' 无法识别 AppException: x ', { duration: 1000 })
  vi.advanceTimersByTime(999)
  expect(seen()).toEqual([null, 'plain: 无法识别 AppException: x'])
  vi.advanceTimersByTime(1)
  expect(seen()).toEqual([null, null])
  UIHelpers.showToast('请先阅读并同意服务协议和个人信息处理规则')
  vi.advanceTimersByTime(4000)
  expect(seen()[1]).toContain('请先阅读并同意')
})
