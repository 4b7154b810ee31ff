import { expect, it, vi } from 'vitest'

import { ShareMapRepository } from './map_repository'

const phone = vi.hoisted(() => ({ isOn: true, permission: 'granted' }))
vi.mock('@/platform/location', () => ({
  isLocationServiceEnabled: async () => phone.isOn,
  getCurrentLocationBySdk: async () => ({ latitude: 31.5, longitude: 121 }),
}))
vi.mock('@/platform/permissions', () => ({ requestPermission: async () => phone.permission }))
vi.stubGlobal('location', { origin: 'https://app.test' })
vi.stubEnv('VITE_GEOCODER_URL', 'https://app.test/map')
vi.stubEnv('VITE_GEOCODER_KEY', 'the-key')

/** A geocoder that gives the same answer to every question. */
function geocoderWith(data: unknown, statusMessage = 'OK') {
  const rawGet = vi.fn(async () => ({ statusCode: 200, statusMessage, data }))
  return { rawGet, map: new ShareMapRepository({ rawGet }) }
}

const place = { location: { lat: 31, lng: 121.5 }, ad_info: {} }
const answer = (result: object = {}, status = 0) =>
  ({ status, message: 'query ok', request_id: '1', result: { ...place, ...result } })
const street = { province: '上海市', city: '上海市', street: '人民路' }
const abroad = { nation: '日本', ad_level_1: '東京都', locality: '千代田' }

it.each<[string, object, object]>([
  ['coordinates of an address', { address_components: street, level: 11 },
    { location: { lat: 31, lng: 121.5 }, addressComponents: { street: '人民路' }, foreignAddressComponent: null }],
  ['an address at home', { address_component: street, address_components: { street: '别的路' } },
    { addressComponents: { province: '上海市', street: '人民路' }, foreignAddressComponent: { street: '人民路' } }],
  ['an address abroad', { address_component: abroad },
    { addressComponents: null, foreignAddressComponent: { adLevel1: '東京都', locality: '千代田' } }],
])('reads %s', async (_, result, expected) => {
  expect(await geocoderWith(answer(result)).map.getLatLngFromAddress('x')).toMatchObject({ result: expected })
})

it.each<[string, unknown]>([
  ['without a result', { status: 347, message: '查询无结果' }],
  ['that could be read', answer({}, 120)],
])('takes an answer of refusal %s for nothing found', async (_, data) => {
  expect(await geocoderWith(data).map.getLatLngFromAddress('x')).toBeNull()
})

it.each<[string, unknown, string, string]>([
  ['an empty answer', null, 'No Content', 'No Content'],
  ['an empty answer without a word', null, '', '请求服务失败'],
  ['coordinates of another kind', answer({ location: { lat: '31', lng: '121' } }), 'OK', 'location'],
  ['a page', '<html>', 'OK', 'unreadable'],
])('fails with %s', async (_, data, statusMessage, message) => {
  await expect(geocoderWith(data, statusMessage).map.getAddressFromLatLng(31, 121)).rejects.toThrow(message)
})

it('asks in the geocoder\'s own way, and prints neither place nor key', async () => {
  const printed = vi.spyOn(console, 'error').mockImplementation(() => {})
  const { rawGet, map } = geocoderWith({ status: 311 })
  await map.getLatLngFromAddress('上海市人民路 1号')
  await map.getAddressFromLatLng(31, 121.4375)
  const address = 'https://app.test/map/ws/geocoder/v1'
  expect(rawGet.mock.calls).toEqual([
    [address, { queryParameters: { address: '上海市人民路 1号', key: 'the-key' } }],
    [address, { queryParameters: { location: '31.0,121.4375', key: 'the-key' } }],
  ])
  expect(printed).toHaveBeenCalledTimes(2)
  expect(JSON.stringify(printed.mock.calls)).not.toMatch(/人民路|121|the-key/)
})

it.each<[string, Partial<typeof phone>, string]>([
  ['the service is off', { isOn: false }, 'services are disabled'],
  ['the person says no', { permission: 'denied' }, 'are denied'],
  ['the person leaves the question', { permission: 'notAsked' }, 'are denied'],
  ['the person has said never', { permission: 'permanentlyDenied' }, 'are permanently denied'],
])('has no position when %s', async (_, state, reason) => {
  const { map } = geocoderWith(null)
  expect(await map.getCurrentLocation()).toMatchObject({ latitude: 31.5, longitude: 121, speedAccuracy: -1 })
  Object.assign(phone, state)
  await expect(map.getCurrentLocation()).rejects.toThrow(reason)
  Object.assign(phone, { isOn: true, permission: 'granted' })
})
