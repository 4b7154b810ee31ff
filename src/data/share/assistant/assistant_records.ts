import { text, withDefault } from '@/core/wire/readers'
import { record } from '@/core/wire/record'

/** Each question stands alone: nothing that was said before goes along. */
export const ShareAIAssistRequest = record({ prompt: text })

export const ShareAIAssistResponse = record({ response: withDefault(text, '') })
