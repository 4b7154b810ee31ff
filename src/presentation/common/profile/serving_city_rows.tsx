import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { useWatch } from '@/core/state/react'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import type { CityItem } from '@/data/share/serving_city/serving_city_records'
import { servingCityRepositoryProvider } from '@/data/share/serving_city/serving_city_repository'
import { RadioRows } from '@/presentation/frame/card/choice_rows'
import { uuidProvider } from '@/session/auth_provider'

import { homeRegionDraft } from './address_fields'

/** The cities in which the platform offers its services. */
export const servingCitiesProvider = notifierProvider(({ scope }) => new LoadNotifier(async () => {
  const answer = await scope.read(servingCityRepositoryProvider).getCityList(scope.read(uuidProvider))
  return answer.servingCities ?? []
}))

/** The city chosen at first: where the person lives, as they have just entered while signing up, or else the first one. */
export function useLikelyCity(): CityItem | undefined {
  const cities = useWatch(servingCitiesProvider, ({ data }) => data) ?? []
  const home = useWatch(homeRegionDraft)
  const region = home?.city ?? home?.province
  return cities.find(({ cityId }) => cityId !== null && cityId === region?.id) ?? cities[0]
}

interface Props {
  cityId: number | null | undefined
  onChanged: (cityId: number | null) => void
}

/** Belongs in a card of its own. */
export const ServingCityRows = ({ cityId, onChanged }: Props) => (
  <LoadedView of={servingCitiesProvider} coming={<Coming as="rows" />}>
    {(cities) => cities.length > 0 && (
      <RadioRows
        label="服务城市"
        items={cities.map(({ cityId, cityName }) => ({ value: cityId, label: cityName }))}
        value={cityId}
        onChanged={onChanged}
      />
    )}
  </LoadedView>
)
