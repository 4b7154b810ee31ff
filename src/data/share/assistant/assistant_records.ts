import { text, withDefault } from '@/core/wire/readers'
import { record } from '@/core/wire/record'

/** Each question is sent alone, without the conversation before it. */
export const ShareAIAssistRequest = record({ prompt: text })

export const ShareAIAssistResponse = record({ response: withDefault(text, '') })
