import { flag, optional, text, whole } from '@/core/wire/readers'
import { type Read, record, type Sent } from '@/core/wire/record'

export type ShareUpdateRequest = Sent<typeof ShareUpdateRequest>
export const ShareUpdateRequest = record({ platform: text, version: text, version_code: whole })

export type ShareUpdateResponse = Read<typeof ShareUpdateResponse>
export const ShareUpdateResponse = record({
  has_update: optional(flag),
  force_update: optional(flag),
  latest_version: optional(text),
  latest_version_code: optional(whole),
  title: optional(text),
  content: optional(text),
  confirm_text: optional(text),
  cancel_text: optional(text),
  download_url: optional(text),
  store_url: optional(text),
})
