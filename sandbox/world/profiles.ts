/** With only the given parts changed. A municipality comes without a city, and takes away the one of before. */
export function changedProfile<P extends { province_id?: unknown; city_id?: unknown }>(known: P | undefined, told: P): P {
  const { city_id, ...rest } = known ?? {} as P
  return { ...rest, ...!told.province_id && { city_id }, ...told } as P
}
