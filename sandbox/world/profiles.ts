interface Home {
  province_id?: unknown
  city_id?: unknown
  district_id?: unknown
}

/** Changes only the given parts. Some regions have no city or no district: then that of the earlier region is taken away. */
export function changedProfile<P extends Home>(known: P | undefined, told: P): P {
  const { city_id, district_id, ...rest } = known ?? {} as P
  return { ...rest, ...!told.province_id && { city_id, district_id }, ...told } as P
}
