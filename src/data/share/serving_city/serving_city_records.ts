import { list, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

/** `city_id` is the id of a region: for a municipality that of its province, elsewhere that of the city. */
export type CityItem = Read<typeof CityItem>
export const CityItem = record({ city_id: optional(whole), city_name: optional(text) })

export type CrServingCityResponse = Read<typeof CrServingCityResponse>
export const CrServingCityResponse = record({ serving_cities: optional(list(CityItem)) })
