import { useEffect, useState } from 'react'

import { usePageVisibility } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useWatch } from '@/core/state/react'
import { onAppReturn } from '@/platform/app_return'
import { routes } from '@/presentation/routes'

import { useAccountFlow } from './account_flow'
import { wechatServiceProvider } from './wechat_providers'

/** Signs a person in by WeChat. If they come back from there without an answer, they can start again. */
export function useWeChatSignIn() {
  const { page, auth, role, succeeds, enter } = useAccountFlow()
  const wechat = useWatch(wechatServiceProvider)
  const [isBusy, setBusy] = useState(false)
  usePageVisibility({ onResume: () => setBusy(false) })
  useEffect(() => onAppReturn(() => setBusy(false)), [])

  const start = (hasAgreed: () => boolean) => {
    if (role === 'guest') return UIHelpers.showToast('请先选择身份')
    if (!hasAgreed()) return
    setBusy(true)
    void wechat.login(async ({ code, state }) => {
      setBusy(false)
      if (!page.isOnTop) return
      if (await succeeds(auth.weChatLogin(code, role, state))) enter(routes.signup_phone_bind.at())
    }, (message) => {
      setBusy(false)
      if (page.isOnTop) UIHelpers.showToast(message)
    })
  }
  return { isBusy, start }
}
