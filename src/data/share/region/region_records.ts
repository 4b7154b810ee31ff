import { list, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

/** A region with its direct children: the country (id 1), a province, a city or a district. */
export type CityLocationResponse = Read<typeof CityLocationResponse>
export const CityLocationResponse = record({
  id: optional(whole),
  name: optional(text),
  parent_id: optional(whole),
  level: optional(text),
  full_name: optional(text),
  code: optional(text),
  get children() {
    return optional(list(CityLocationResponse))
  },
})
