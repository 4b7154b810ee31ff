import { markTold } from '@/core/network/tell_failure'
import { nameOf, QLogger } from '@/core/services/q_logger'
import { Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import { type ShareAIAssistRepository, shareAIAssistRepositoryProvider } from '@/data/share/assistant/share_ai_assist_repository'
import { type AppLocalizations, appLocalizationsProvider } from '@/presentation/frame/theme/app_localizations'

export interface AiAssistContent {
  readonly fromAI: boolean
  readonly text: string
}

interface ChatState {
  /** The oldest first. */
  readonly messages: readonly AiAssistContent[]
  /** As typed. */
  readonly prompt: string
  readonly promptError: string | null
  readonly isWaiting: boolean
  readonly error: string | null
}

type Texts = Pick<AppLocalizations, 'shareAiAssistCannotBeEmptyQuestion' | 'shareErrorNetworkCommon'>

/** A conversation with an assistant, one question at a time. */
export class ChatNotifier extends Notifier<ChatState> {
  readonly #ask: (prompt: string) => Promise<string>
  readonly #texts: Texts

  constructor(greeting: string, ask: (prompt: string) => Promise<string>, texts: Texts) {
    super({ messages: [{ fromAI: true, text: greeting }], prompt: '', promptError: null, isWaiting: false, error: null })
    this.#ask = ask
    this.#texts = texts
  }

  onPromptValueChange(prompt: string): void {
    this.update({ prompt, promptError: prompt.trim() ? null : this.#texts.shareAiAssistCannotBeEmptyQuestion })
  }

  /** Never fails: whatever went wrong stands in the state. */
  async send(): Promise<void> {
    const question = this.state.prompt.trim()
    if (!question || this.state.isWaiting) return
    this.#say({ fromAI: false, text: question })
    this.update({ prompt: '', isWaiting: true })
    try {
      this.#say({ fromAI: true, text: await this.#ask(question) })
    } catch (error) {
      markTold(error)
      QLogger.e(`AI error: ${nameOf(error)}`)
      this.update({ error: this.#texts.shareErrorNetworkCommon })
    }
    this.update({ isWaiting: false })
  }

  onErrorPrimaryClick(): void {
    this.update({ error: null })
  }

  #say(message: AiAssistContent): void {
    this.update({ messages: [...this.state.messages, message] })
  }
}

/** Every visit to the page begins a new conversation with the greeting. */
const chat = (greet: (texts: AppLocalizations) => string, ask: 'aiAssist' | 'aiChatBot' | 'aiCustomerService') =>
  notifierProvider((ref) => {
    const texts = ref.watch(appLocalizationsProvider)
    const assistants: ShareAIAssistRepository = ref.watch(shareAIAssistRepositoryProvider)
    return new ChatNotifier(greet(texts), assistants[ask], texts)
  }, { autoDispose: true })

export const shareAIAssistNotifierProvider = chat((texts) => texts.shareAiAssistGreeting, 'aiAssist')
export const shareAIChatbotNotifierProvider = chat((texts) => texts.shareAiChatbotGreeting, 'aiChatBot')
export const shareAICustomerServiceNotifierProvider = chat(() => '您好，我是AI客服，有什么可以帮您？', 'aiCustomerService')
