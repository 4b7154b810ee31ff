import { beforeEach, expect, it, vi } from 'vitest'

import { ShareMapRepository } from '@/data/share/map/map_repository'

import { ShareMapNotifier } from './share_map_notifier'

const phone = vi.hoisted(() => ({ isOn: true, permission: 'granted', answer: null as unknown }))

vi.mock('@/platform/location', () => ({
  isLocationServiceEnabled: async () => phone.isOn,
  getCurrentLocationBySdk: async () => phone.answer,
}))
vi.mock('@/platform/permissions', () => ({ requestPermission: async () => phone.permission }))
vi.stubEnv('VITE_GEOCODER_URL', 'https://geocoder.test')

/** An address says after how many milliseconds its answer comes; a refusal comes at once for coordinates. */
const map = () => new ShareMapNotifier(new ShareMapRepository({
  async rawGet(_, { queryParameters: { address, location } = {} } = {}) {
    await new Promise((resolve) => setTimeout(resolve, Number(address ?? 0)))
    const result = { title: address, location: { lat: 31, lng: 121 }, ad_info: {} }
    const data = { status: location ? 1 : 0, message: '', request_id: '', result }
    return { statusCode: 200, statusMessage: '', data }
  },
}))

beforeEach(() => {
  vi.useFakeTimers()
  Object.assign(phone, { isOn: true, permission: 'granted', answer: { latitude: 31.5, longitude: 121 } })
})

const off = 'AppException: Location services are disabled'
const denied = 'AppException: Location permissions are denied'
const blocked = 'AppException: Location permissions are permanently denied, we cannot request permissions.'

it.each<[string, Partial<typeof phone>, string]>([
  ['the service is off', { isOn: false, permission: 'denied' }, off],
  ['the person says no', { permission: 'denied' }, denied],
  ['the person leaves the question', { permission: 'notAsked' }, denied],
  ['the person has said never', { permission: 'permanentlyDenied' }, blocked],
  ['nothing is found', { answer: null }, 'SDK定位失败'],
  ['half is found', { answer: { latitude: 31 } }, 'SDK返回的位置信息不完整'],
])('has no position when %s', async (_, state, error) => {
  Object.assign(phone, state)
  const located = map()
  await located.getCurrentLocation()
  expect(located.state).toMatchObject({
    locationRequestState: 'error', currentPosition: null, error, reverseGeoRequestState: 'idle',
  })
})

it('keeps a position whose address is not found', async () => {
  const located = map()
  const locating = located.getCurrentLocationBySdk()
  expect(located.state.locationRequestState).toBe('loading')
  await vi.runAllTimersAsync()
  await locating
  expect(located.state).toMatchObject({
    locationRequestState: 'success',
    currentPosition: { latitude: 31.5, longitude: 121, accuracy: 0, speed: 0, speedAccuracy: -1, isMocked: false },
    reverseGeoRequestState: 'error',
    currentAddress: null,
    error: '无法解析地址',
  })
})

it('forgets an address once another one is looked for', async () => {
  const searched = map()
  void searched.getLatLngFromAddress('200')
  void searched.getLatLngFromAddress('100')
  await vi.advanceTimersByTimeAsync(100)
  const found = { geocodingRequestState: 'success', searchedAddress: { result: { title: '100' } } }
  expect(searched.state).toMatchObject(found)
  await vi.advanceTimersByTimeAsync(100)
  expect(searched.state).toMatchObject(found)
})
