import { useEffect } from 'react'

import { usePage } from '@/core/navigation/page'
import { ask } from '@/core/widgets/dialogs/ask'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'

import { Chat } from './chat'
import {
  shareAIAssistNotifierProvider, shareAIChatbotNotifierProvider, shareAICustomerServiceNotifierProvider,
} from './chat_notifier'

/** Tells at every visit that the answers come from another company's AI. */
function useNotice(title: string): void {
  const page = usePage()
  useEffect(() => {
    const end = new AbortController()
    void ask(page, {
      title, text: '此页面问答和建议由第三方AI服务提供商生成，不构成专业指导，请仅供参考。', yes: '我知道了',
    }, { as: 'question', cause: title, outside: false, signal: end.signal })
    return () => end.abort()
  }, [page, title])
}

/** Recommends a hospital department to people who describe their symptoms. */
export function ShareAIAssistPage() {
  const page = usePage()
  useNotice('下单助手须知')
  return (
    <QVScaffold title="下单助手" scrollable={false} onTitleTap={() => void page.push(routes.cr_share_ai_chatbot.at())}>
      <Chat of={shareAIAssistNotifierProvider} />
    </QVScaffold>
  )
}

/** Keeps lonely people company. */
export function ShareAIChatbotPage() {
  useNotice('陪伴机器人须知')
  return <QVScaffold title="陪伴机器人" scrollable={false}><Chat of={shareAIChatbotNotifierProvider} /></QVScaffold>
}

export const ShareAICustomerServicePage = () =>
  <QVScaffold title="AI客服" scrollable={false}><Chat of={shareAICustomerServiceNotifierProvider} /></QVScaffold>
