import { list, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

/** Carries the id of the region: of the province for a municipality, of the city elsewhere. */
export type CityItem = Read<typeof CityItem>
export const CityItem = record({ city_id: optional(whole), city_name: optional(text) })

export type CrServingCityResponse = Read<typeof CrServingCityResponse>
export const CrServingCityResponse = record({ serving_cities: optional(list(CityItem)) })
