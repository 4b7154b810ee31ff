import { text } from '@/core/wire/readers'
import { record } from '@/core/wire/record'

/** `role`: the name of the role in which the person is signed in. */
const common = { uuid: text, phone: text, role: text }

export const CrRebindSendOtpRequest = record(common)
export const CrRebindRequest = record({ ...common, verification_code: text })
