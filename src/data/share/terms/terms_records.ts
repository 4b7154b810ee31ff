import { flag, list, looseText, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record, type Sent } from '@/core/wire/record'

/** One published version of the terms; `slug` is the stable name by which a page finds its own. */
export type RecentTermResponse = Read<typeof RecentTermResponse>
export const RecentTermResponse = record({
  id: optional(whole),
  title: optional(text),
  slug: optional(text),
  terms_type: optional(text),
  version: optional(text),
  url: optional(text),
  published_at: optional(text),
  is_active: optional(flag),
  service_id: optional(text),
  created_at: optional(text),
  updated_at: optional(text),
})

export type UpdateTermConsentRequest = Sent<typeof UpdateTermConsentRequest>
export const UpdateTermConsentRequest = record({
  terms_version_id: whole,
  role_code: text,
  uuid: optional(text),
})

export type UpdateTermConsentResponse = Read<typeof UpdateTermConsentResponse>
export const UpdateTermConsentResponse = record({
  message: optional(text),
  role: optional(text),
  terms_type: optional(text),
  register_status: optional(flag),
})

/** Terms that a person still has to accept: pages to read, and version ids to accept. Both lists may differ in length. */
export type PendingGroupedTerms = Read<typeof PendingGroupedTerms>
export const PendingGroupedTerms = record({
  url_list: withDefault(list(looseText), []),
  terms_version_id: withDefault(list(whole), []),
})

export const BatchAgreementRequest = record({ uuid: text, role_code: text, terms_version_id: list(whole) })
