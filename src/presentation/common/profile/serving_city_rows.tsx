import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { servingCityRepositoryProvider } from '@/data/share/serving_city/serving_city_repository'
import { RadioRows } from '@/presentation/frame/card/choice_rows'
import { uuidProvider } from '@/session/auth_provider'

/** Where the platform offers its services. */
export const servingCitiesProvider = notifierProvider(({ scope }) => new LoadNotifier(async () => {
  const answer = await scope.read(servingCityRepositoryProvider).getCityList(scope.read(uuidProvider))
  return answer.servingCities ?? []
}))

interface Props {
  cityId: number | null | undefined
  onChanged: (cityId: number | null) => void
}

/** For a card of its own. */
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
