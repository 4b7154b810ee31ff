import { announceReturn } from '@/platform/app_return'
import type { WeChatResponse } from '@/platform/host_calls'

import { deviceState, showSystemDialog } from './device'
import { type Service, tellApp } from './service'

const app = deviceState('wechat', '微信', { installed: '已安装', missing: '未安装' })

/** A key that begins with `wechat-` is the code by which the local platform knows who signs in. */
const answers = {
  'wechat-cr': '同意，我是已注册的用户',
  'wechat-cg': '同意，我是已注册的照护师',
  'wechat-new': '同意，我是新人',
  cancel: '取消',
  refuse: '拒绝',
  none: '不作回答，返回应用',
}
const errCodes = { cancel: -2, refuse: -4 }

export const wechat: Service<'com.quvo.app/wechat'> = {
  register: async () => true,
  isInstalled: async () => app.get() === 'installed',

  async sendAuth({ state }) {
    void askWho(state)
    return true
  },
}

async function askWho(state: string): Promise<void> {
  const answer = await showSystemDialog('微信', answers, '此应用申请使用你的昵称、头像')
  announceReturn()
  if (!answer || answer === 'none') return
  const response: WeChatResponse = answer === 'cancel' || answer === 'refuse'
    ? { kind: 'auth', errCode: errCodes[answer] }
    : { kind: 'auth', errCode: 0, code: answer, state }
  tellApp('com.quvo.app/wechat', 'responded', response)
}
