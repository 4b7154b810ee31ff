import { AppException } from '@/core/network/app_exception'
import { useWatch } from '@/core/state/react'
import { same } from '@/core/utils/same'
import { Chips } from '@/core/widgets/chips/chips'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { serviceProvider } from '@/presentation/common/catalogue/service_providers'
import { FormCard } from '@/presentation/frame/form/form_card'
import type { StateAndSetter } from '@/presentation/frame/form/use_form'

import styles from './fields.module.css'
import { servingCitiesProvider, ServingCityRows, useLikelyCity } from './serving_city_rows'

/** What the caregiver has chosen on this page. Whatever is absent comes from the profile, if there is one. */
export interface Intention {
  readonly cityId?: number | null
  readonly serviceIds?: readonly number[]
}

interface Known {
  readonly preferredCities: readonly string[] | null
  readonly preferredServices: readonly string[] | null
}

/** In which city a caregiver wants to work, and at which services. The profile has their names, but no ids. */
export function useIntention([chosen, setChosen]: StateAndSetter<Intention>, known?: Known) {
  const cities = useWatch(servingCitiesProvider, ({ data }) => data) ?? []
  const services = useWatch(serviceProvider, ({ data }) => data?.items) ?? []
  const isKnown = (names: readonly string[] | null | undefined, name: string | null) => name !== null && names?.includes(name)

  // If the city in the profile is no longer offered, none is chosen for the caregiver: they have to do it themselves.
  const likely = useLikelyCity()
  const first = known?.preferredCities?.length
    ? cities.find(({ cityName }) => isKnown(known.preferredCities, cityName)) : likely
  const { cityId = first?.cityId } = chosen
  const serviceIds = chosen.serviceIds
    ?? services.flatMap(({ id, name }) => (id !== null && isKnown(known?.preferredServices, name) ? id : []))

  const says = (names: Known['preferredCities'], wanted: readonly (string | null)[]) =>
    same(names?.toSorted(), wanted.toSorted())

  return {
    cityId,
    serviceIds,
    /** Whether the profile has the same city and services. */
    isIn: ({ preferredCities, preferredServices }: Known) =>
      says(preferredCities, cities.flatMap((city) => (city.cityId === cityId ? city.cityName : [])))
      && says(preferredServices, services.flatMap(({ id, name }) => (id !== null && serviceIds.includes(id) ? name : []))),
    choose: (next: Intention) => setChosen((chosen) => ({ ...chosen, ...next })),
    /** What is to be sent. Fails with a sentence that says what the caregiver still has to choose. */
    complete: () => {
      if (cityId === undefined) throw new AppException('请选择服务城市')
      if (serviceIds.length === 0) throw new AppException('请至少选择一个服务意向')
      if (cityId === null) throw new AppException('服务城市ID无效')
      return { servingCityIds: [cityId], serviceIds }
    },
  }
}

/** The cities have no title here: the page puts the heading "请选择服务城市" above. */
export function IntentionFields({ intention }: { intention: ReturnType<typeof useIntention> }) {
  const { cityId, serviceIds, choose } = intention
  const toggle = (id: number | null) => {
    if (id === null) return
    choose({ serviceIds: serviceIds.includes(id) ? serviceIds.filter((other) => other !== id) : [...serviceIds, id] })
  }
  return (
    <>
      <FormCard><ServingCityRows cityId={cityId} onChanged={(cityId) => choose({ cityId })} /></FormCard>
      <FormCard title="服务意向">
        <p className={styles.note}>
          请选择您偏好的服务订单类型，晴禾康居会根据您的选择为您进行课程设计，完成相应课程后成为服务对应等级照护师后，即可接收服务订单。
        </p>
        <LoadedView of={serviceProvider}>
          {({ items }) => (
            <Chips
              isGrid
              label="服务意向"
              items={(items ?? []).map(({ id, name }) => ({ value: id, label: name ?? '' }))}
              isChosen={(id) => id !== null && serviceIds.includes(id)}
              onTap={toggle}
            />
          )}
        </LoadedView>
      </FormCard>
    </>
  )
}
