import { provider, valueProvider } from '@/core/state/provider'

const zh = {
  shareAiChatbotGreeting: '您好，我是小禾，今天聊聊怎么样？',
  shareAiAssistGreeting: '您好，欢迎来到下单助手，您可以提供症状相关描述，我将为您推荐挂号建议？',
  shareAiAssistCannotBeEmptyQuestion: '问题不能为空',
  shareErrorNetworkCommon: '出错了，请稍后再试',
}

export type AppLocalizations = Readonly<typeof zh>

const en: AppLocalizations = {
  shareAiChatbotGreeting: "Hello, I'm Xiaohe, how about a chat today?",
  shareAiAssistGreeting:
    'Hello, welcome to Order Assistant. You can describe your symptoms and I will recommend registration suggestions.',
  shareAiAssistCannotBeEmptyQuestion: 'Question cannot be empty',
  shareErrorNetworkCommon: 'Something went wrong, please try again later',
}

/** Only the language of the locale counts, not its country or script. */
export function lookupAppLocalizations(locale: string): AppLocalizations {
  const { language } = new Intl.Locale(locale)
  if (language === 'zh') return zh
  if (language === 'en') return en
  throw new RangeError(`no texts for the language "${language}"`)
}

export const localeProvider = valueProvider('zh')
export const appLocalizationsProvider = provider((ref) => lookupAppLocalizations(ref.watch(localeProvider)))
