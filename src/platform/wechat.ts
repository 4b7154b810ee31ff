import { returnToApp } from './app_return'
import { deviceState, showSystemDialog } from './device'

export interface WeChatResponse {
  readonly kind: 'auth' | 'share' | 'pay'
  /** 0: the person agreed. */
  readonly errCode?: number
  readonly errStr?: string
  readonly code?: string
  readonly state?: string
}

interface AuthRequest {
  readonly scope: string
  /** Comes back with the answer. */
  readonly state: string
  /** Whether a person who agreed before is asked again. */
  readonly nonAutomatic: boolean
}

const app = deviceState('wechat', '微信', { installed: '已安装', missing: '未安装' })

/** Who agrees here is known to the sandbox by the code. */
const answers = {
  'wechat-cr': '同意，我是已注册的用户',
  'wechat-cg': '同意，我是已注册的照护师',
  'wechat-new': '同意，我是新人',
  cancel: '取消',
  refuse: '拒绝',
  none: '不作回答，返回应用',
}
const errCodes = { cancel: -2, refuse: -4 }

/** The WeChat app on this phone. */
export class WeChat {
  readonly #listeners = new Set<(response: WeChatResponse) => void>()

  async register(_app: { appId: string; universalLink: string }): Promise<boolean> {
    return true
  }

  async isInstalled(): Promise<boolean> {
    return app.get() === 'installed'
  }

  /** Answers whether WeChat took the request. */
  async sendAuth({ state }: AuthRequest): Promise<boolean> {
    void this.#ask(state)
    return true
  }

  listen(listener: (response: WeChatResponse) => void): () => void {
    this.#listeners.add(listener)
    return () => void this.#listeners.delete(listener)
  }

  async #ask(state: string): Promise<void> {
    const answer = await showSystemDialog('微信', answers, '此应用申请使用你的昵称、头像')
    returnToApp()
    if (!answer || answer === 'none') return
    const response: WeChatResponse = answer === 'cancel' || answer === 'refuse'
      ? { kind: 'auth', errCode: errCodes[answer] }
      : { kind: 'auth', errCode: 0, code: answer, state }
    for (const listener of this.#listeners) listener(response)
  }
}
