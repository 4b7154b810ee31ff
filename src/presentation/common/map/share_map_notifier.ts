import { Latest, Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import type { DevicePosition, SdkPosition, TencentMapAddressResponse } from '@/data/share/map/map_records'
import { type ShareMapRepository, shareMapRepositoryProvider } from '@/data/share/map/map_repository'
import type { RequestState } from '@/domain/request_state'
import { uuidProvider } from '@/session/auth_provider'

export interface ShareMapState {
  readonly locationRequestState: RequestState
  readonly currentPosition: DevicePosition | null
  readonly reverseGeoRequestState: RequestState
  /** The address of a position. */
  readonly currentAddress: TencentMapAddressResponse | null
  readonly geocodingRequestState: RequestState
  /** The coordinates of an address. */
  readonly searchedAddress: TencentMapAddressResponse | null
  /** Of the last failure; a later success leaves it. */
  readonly error: string | null
}

/** What is looked for, and where it stands. */
const phases = {
  currentPosition: 'locationRequestState',
  currentAddress: 'reverseGeoRequestState',
  searchedAddress: 'geocodingRequestState',
} as const
type Wanted = keyof typeof phases

const initial: ShareMapState = {
  locationRequestState: 'idle',
  currentPosition: null,
  reverseGeoRequestState: 'idle',
  currentAddress: null,
  geocodingRequestState: 'idle',
  searchedAddress: null,
  error: null,
}

/**
 * Where the person is, and what the geocoder found last. No operation fails: how it ended stands in the state, and
 * pages act when a phase turns to `success`. Of operations of one kind that overlap, the last one counts.
 */
export class ShareMapNotifier extends Notifier<ShareMapState> {
  readonly #repository: ShareMapRepository
  readonly #latest = { currentPosition: new Latest(), currentAddress: new Latest(), searchedAddress: new Latest() }

  constructor(repository: ShareMapRepository) {
    super(initial)
    this.#repository = repository
  }

  /** Asks for the permission where it is missing. The address of the position follows. */
  getCurrentLocation(): Promise<void> {
    return this.#locate(() => this.#repository.getCurrentLocation())
  }

  /** For pages that have asked for the permission themselves. The address of the position follows. */
  getCurrentLocationBySdk(): Promise<void> {
    return this.#locate(() => this.#repository.getCurrentLocationBySdk())
  }

  async getAddressFromLatLng(latitude: number, longitude: number): Promise<void> {
    await this.#find('currentAddress', async () =>
      await this.#repository.getAddressFromLatLng(latitude, longitude) ?? '无法解析地址')
  }

  async getLatLngFromAddress(address: string): Promise<void> {
    await this.#find('searchedAddress', async () =>
      await this.#repository.getLatLngFromAddress(address) ?? '无法根据地址解析到坐标')
  }

  async #locate(ask: () => Promise<SdkPosition | null>): Promise<void> {
    const position = await this.#find('currentPosition', async () => {
      const found = await ask()
      if (!found) return 'SDK定位失败'
      const { latitude, longitude } = found
      if (latitude === null || longitude === null) return 'SDK返回的位置信息不完整'
      return { ...found, latitude, longitude, timestamp: new Date(), isMocked: false }
    })
    if (position) await this.getAddressFromLatLng(position.latitude, position.longitude)
  }

  /** `search` gives what it found, or says why there is nothing. */
  async #find<W extends Wanted>(
    wanted: W, search: () => Promise<NonNullable<ShareMapState[W]> | string>,
  ): Promise<NonNullable<ShareMapState[W]> | null> {
    const phase = phases[wanted]
    const isWanted = this.#latest[wanted].start()
    this.update({ [phase]: 'loading' })
    const found = await search().catch(String)
    if (!isWanted()) return null
    if (typeof found === 'string') {
      this.update({ [phase]: 'error', error: found })
      return null
    }
    this.update({ [phase]: 'success', [wanted]: found })
    return found
  }
}

/** One for all pages. The next person finds nothing of this one's places in it. */
export const shareMapProvider = notifierProvider((ref) => {
  ref.watch(uuidProvider)
  return new ShareMapNotifier(ref.read(shareMapRepositoryProvider))
})
