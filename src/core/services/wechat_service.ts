import type { WeChat, WeChatResponse } from '@/platform/wechat'

import { QLogger } from './q_logger'

export interface WeChatAuthResult {
  readonly code: string
  readonly state: string
}

type OnSuccess = (result: WeChatAuthResult) => void
type OnError = (message: string) => void

const messages = new Map([[-2, '用户取消登录'], [-4, '用户拒绝授权']])

/** Signs people in through WeChat, one at a time: a new attempt silences the one before it. */
export class WeChatService {
  readonly #wechat: WeChat
  #endAttempt = () => {}

  constructor(wechat: WeChat) {
    this.#wechat = wechat
  }

  /** To be called only after the person has consented. Never fails. */
  async init(): Promise<boolean> {
    const registered = await this.#wechat.register({
      appId: import.meta.env.VITE_WECHAT_APP_ID ?? '',
      universalLink: import.meta.env.VITE_WECHAT_UNIVERSAL_LINK ?? '',
    })
    QLogger.d(`微信 SDK 初始化: ${registered}`)
    return registered
  }

  /** Ends once WeChat has the request. WeChat's answer comes later to `onSuccess` or `onError`, or never. */
  async login(onSuccess: OnSuccess, onError: OnError): Promise<void> {
    this.#endAttempt()
    const availability = await this.#wechat.availability()
    if (availability !== 'installed') return onError(availability === 'missing' ? '请安装微信' : '微信登录只能在安卓应用中使用')
    const state = `wechat_sdk_${Date.now()}`
    this.#endAttempt()
    const endAttempt = this.#endAttempt = this.#wechat.listen((response) => {
      if (response.kind !== 'auth') return
      endAttempt()
      const result = resultOf(response, state)
      if (typeof result === 'string') onError(result)
      else onSuccess(result)
    })
    const request = { scope: 'snsapi_userinfo', state, nonAutomatic: false }
    if (await this.#wechat.sendAuth(request)) return
    endAttempt()
    onError('打开微信失败')
  }
}

/** What the person signs in with, or the reason why they can't. An answer with another `state` is for another request. */
function resultOf({ errCode = -1, errStr, code, state }: WeChatResponse, sent: string): WeChatAuthResult | string {
  if (errCode !== 0) return messages.get(errCode) ?? (errStr || '登录失败')
  if (!code) return '授权失败：未获取到 code'
  return state === sent ? { code, state } : '登录失败'
}
