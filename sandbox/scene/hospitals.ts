import { districts } from './districts'
import { servingCities } from './regions'

export interface Hospital {
  name: string
  province: string
  city: string
  address: string
  latitude: number
  longitude: number
}

/** By id. Each served city has three, in different districts. */
export const hospitals: Record<string, Hospital> = Object.fromEntries(servingCities.flatMap(({ city_id, city_name }) => {
  const inCity = districts.filter(({ names }) => [names.city, names.province].includes(city_name ?? ''))
  return ['康和综合医院', '松鹤中医院', '安怀骨科医院'].flatMap((name, index) => {
    const district = inCity[index]
    if (!district) return []
    return [[`${city_id}${index + 1}`, {
      name: `${city_name?.replace('市', '')}${name}`,
      province: district.names.province ?? '',
      city: district.names.city ?? '',
      address: `${district.fullName}健康路${index * 20 + 16}号`,
      latitude: district.latitude,
      longitude: district.longitude,
    }]]
  })
}))
