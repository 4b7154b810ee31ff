import { decimal, flag, list, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

/** When `membership_price` is absent or 0, the service has no price for members. */
export type Prices = Read<typeof Prices>
export const Prices = record({
  membership_price: optional(decimal),
  price: optional(decimal),
  unit: optional(text),
  content: optional(text),
})

/** One care service of the catalogue. */
export type ServiceItem = Read<typeof ServiceItem>
export const ServiceItem = record({
  id: optional(whole),
  name: optional(text),
  short_description: optional(text),
  description: optional(text),
  target_audience: optional(text),
  service_process: optional(text),
  appointment_instructions: optional(text),
  prices: optional(Prices),
  image_url: optional(text),
  thumbnail_url: optional(text),
  detail_url: optional(text),
  is_active: optional(flag),
  created_at: optional(text),
  updated_at: optional(text),
})

export type ServiceResponse = Read<typeof ServiceResponse>
export const ServiceResponse = record({ items: optional(list(ServiceItem)) })

/** A single service has the same fields as in the list. */
export type ServiceDetailResponse = ServiceItem
export const ServiceDetailResponse = ServiceItem
