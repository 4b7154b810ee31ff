/** Changes only the given parts. The app sends a municipality without a city: then the earlier city is taken away. */
export function changedProfile<P extends { province_id?: unknown; city_id?: unknown }>(known: P | undefined, told: P): P {
  const { city_id, ...rest } = known ?? {} as P
  return { ...rest, ...!told.province_id && { city_id }, ...told } as P
}
