import { AppException, FAILED } from '@/core/network/app_exception'
import { readByScript } from '@/core/network/read_by_script'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { QLogger } from '@/core/services/q_logger'
import { provider } from '@/core/state/provider'
import { toDecimalString } from '@/core/utils/money'
import { getCurrentLocationBySdk, isLocationServiceEnabled } from '@/platform/location'
import { requestPermission } from '@/platform/permissions'
import { requestWrapperProvider } from '@/session/api_provider'

import { GeocoderStatus, SdkPosition, TencentMapAddressResponse } from './map_records'

/** Finds the position of the device, the coordinates of an address, and the address of coordinates. */
export class ShareMapRepository {
  readonly #api: Pick<RequestWrapper, 'rawGet'>

  constructor(api: Pick<RequestWrapper, 'rawGet'>) {
    this.#api = api
  }

  /** `null` when the geocoder doesn't find the address. */
  getLatLngFromAddress(address: string): Promise<TencentMapAddressResponse | null> {
    return this.#geocode({ address })
  }

  /** `null` when the geocoder knows no address at this place. */
  getAddressFromLatLng(latitude: number, longitude: number): Promise<TencentMapAddressResponse | null> {
    return this.#geocode({ location: `${toDecimalString(latitude)},${toDecimalString(longitude)}` })
  }

  /** `null` when the device finds no position. */
  async getCurrentLocationBySdk(): Promise<SdkPosition | null> {
    try {
      const position = await getCurrentLocationBySdk()
      return position === null ? null : SdkPosition.read(position)
    } catch (error) {
      QLogger.e(`获取当前位置失败: ${error}`)
      throw error
    }
  }

  /** Asks the person for the permission first if it is missing. Fails if they refuse, or if location services are off. */
  async getCurrentLocation(): Promise<SdkPosition | null> {
    if (!await isLocationServiceEnabled()) throw new AppException('Location services are disabled')
    const permission = await requestPermission('location')
    if (permission === 'permanentlyDenied') {
      throw new AppException('Location permissions are permanently denied, we cannot request permissions.')
    }
    if (permission !== 'granted') throw new AppException('Location permissions are denied')
    return this.getCurrentLocationBySdk()
  }

  async #geocode(place: { address: string } | { location: string }): Promise<TencentMapAddressResponse | null> {
    const isLocal = !import.meta.env.VITE_CG_BASE_URL
    const host = import.meta.env.VITE_GEOCODER_URL || (isLocal && `${location.origin}/platform/geocoder`)
    if (!host) throw new AppException(FAILED)
    const data = await this.#ask(`${host}/ws/geocoder/v1`, { ...place, key: import.meta.env.VITE_GEOCODER_KEY ?? '' })
    const { status } = GeocoderStatus.read(data)
    if (status === 0) return TencentMapAddressResponse.read(data)
    QLogger.e(`地址解析失败: ${status}`)
    return null
  }

  /** The service itself answers web pages only by a script. Behind our own origin, it is read like our servers. */
  async #ask(address: string, question: Record<string, string>): Promise<unknown> {
    if (!address.startsWith(`${location.origin}/`)) {
      return readByScript(`${address}?${new URLSearchParams({ ...question, output: 'jsonp', callback: 'answer' })}`)
    }
    const { data, statusMessage } = await this.#api.rawGet(address, { queryParameters: question })
    if (data === null) throw new AppException(statusMessage || '请求服务失败')
    return data
  }
}

export const shareMapRepositoryProvider = provider(({ read }) => new ShareMapRepository(read(requestWrapperProvider)))
