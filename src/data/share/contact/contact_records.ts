import { text } from '@/core/wire/readers'
import { record } from '@/core/wire/record'

export const ContactUsRequest = record({ message_content: text, phone_number: text, role: text })
