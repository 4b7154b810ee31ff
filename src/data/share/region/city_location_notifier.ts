import { AppException } from '@/core/network/app_exception'
import { Latest, Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import { RegionLevel } from '@/domain/region_level'
import type { RequestState } from '@/domain/request_state'

import type { CityLocationResponse } from './region_records'
import { type RegionRepository, regionRepositoryProvider } from './region_repository'

/** The id of the whole country, whose children are the provinces. */
export const COUNTRY = 1

type Regions = readonly CityLocationResponse[]

export interface CityLocationState {
  readonly requestState: RequestState
  readonly provinceList: Regions
  readonly cityList: Regions
  readonly districtList: Regions
  /** The province that `cityList` belongs to. */
  readonly citiesOf: number | null
  /** The city, or the municipality, that `districtList` belongs to. */
  readonly districtsOf: number | null
  readonly error: string | null
}

const initial: CityLocationState = {
  requestState: 'idle', provinceList: [], cityList: [], districtList: [], citiesOf: null, districtsOf: null, error: null,
}

/** What the server's answer about the region `id` changes in the state. */
function listsFrom({ level, children }: CityLocationResponse, id: number): Partial<CityLocationState> {
  const regions = children ?? []
  switch (level) {
    case RegionLevel.country.label:
      return { provinceList: regions, cityList: [], districtList: [], citiesOf: null, districtsOf: null }
    case RegionLevel.province.label:
      return regions.some((region) => region.level === RegionLevel.district.label)
        ? { cityList: [], districtList: regions, citiesOf: id, districtsOf: id }
        : { cityList: regions, citiesOf: id }
    case RegionLevel.city.label:
      return { districtList: regions, districtsOf: id }
    default:
      throw new AppException(`未知的区域级别: ${level}`)
  }
}

/** The lists in which a person last chose province, city and district. They stay for the next choice. */
export class CityLocationNotifier extends Notifier<CityLocationState> {
  readonly #repository: Pick<RegionRepository, 'getCityChildren'>
  readonly #latest = new Latest()

  constructor(repository: Pick<RegionRepository, 'getCityChildren'>) {
    super(initial)
    this.#repository = repository
  }

  /** Loads the regions inside the region `id`. Of loads that overlap, only the last one changes the state. */
  async getCityChildren(id: number): Promise<void> {
    const isWanted = this.#latest.start()
    this.update({ requestState: 'loading', error: null })
    try {
      const lists = listsFrom(await this.#repository.getCityChildren(id), id)
      if (isWanted()) this.update({ ...lists, requestState: 'success' })
    } catch (error) {
      if (isWanted()) this.update({ requestState: 'error', error: String(error) })
      throw error
    }
  }
}

export const cityLocationProvider = notifierProvider(({ read }) =>
  new CityLocationNotifier(read(regionRepositoryProvider)))
