import { expect, it } from 'vitest'

import type { Wire } from '@/core/wire/record'

import { CityLocationNotifier } from './city_location_notifier'
import { CityLocationResponse } from './region_records'

const region = (id: number, level: string, childLevel?: string, ...children: number[]): Wire<typeof CityLocationResponse> => ({
  id, level, name: `${id}`, children: childLevel ? children.map((child) => region(child, childLevel)) : null,
})

const tree = [
  region(1, '国家', '省', 10, 20, 30),
  region(10, '省', '区', 11, 12),
  region(20, '省', '市', 21, 22),
  region(21, '市', '区', 211),
  region(22, '市', '区', 221),
  region(23, '市'),
  region(211, '区'),
  region(99, '州'),
]

/** The server's answer about a region waits until the test calls its function in `answers`. */
function start() {
  const answers = new Map<number, () => void>()
  const notifier = new CityLocationNotifier({
    getCityChildren: (id) => new Promise((resolve, reject) => {
      const found = tree.find((one) => one.id === id)
      answers.set(id, () => (found ? resolve(CityLocationResponse.read(found)) : reject(new Error('no line'))))
    }),
  })
  const load = (id: number) => notifier.getCityChildren(id).catch((error: Error) => error.message)
  const loadNow = (id: number) => {
    const loaded = load(id)
    answers.get(id)?.()
    return loaded
  }
  const lists = () => {
    const { provinceList, cityList, districtList, citiesOf, districtsOf } = notifier.state
    const ids = (regions: readonly CityLocationResponse[]) => regions.map(({ id }) => id).join(' ')
    return [ids(provinceList), `${citiesOf}: ${ids(cityList)}`, `${districtsOf}: ${ids(districtList)}`]
  }
  return { notifier, answers, load, loadNow, lists }
}

it('keeps each list with the region that it belongs to', async () => {
  const { loadNow, lists } = start()
  await loadNow(1)
  expect(lists()).toEqual(['10 20 30', 'null: ', 'null: '])
  await loadNow(20)
  await loadNow(21)
  expect(lists()).toEqual(['10 20 30', '20: 21 22', '21: 211'])
  await loadNow(10) // a municipality
  expect(lists()).toEqual(['10 20 30', '10: ', '10: 11 12'])
  await loadNow(20)
  expect(lists()).toEqual(['10 20 30', '20: 21 22', '10: 11 12'])
  await loadNow(23) // an answer without children
  expect(lists()).toEqual(['10 20 30', '20: 21 22', '23: '])
  await loadNow(1)
  expect(lists()).toEqual(['10 20 30', 'null: ', 'null: '])
})

it.each([
  [211, '未知的区域级别: 区'],
  [99, '未知的区域级别: 州'],
  [404, 'no line'],
])('fails for %i and keeps what is there', async (id, message) => {
  const { notifier, loadNow, lists } = start()
  await loadNow(1)
  await expect(loadNow(id)).resolves.toBe(message)
  expect(notifier.state).toMatchObject({ requestState: 'error', error: expect.stringContaining(message) })
  expect(lists()[0]).toBe('10 20 30')
})

it('applies only the answer that was asked for last', async () => {
  const { notifier, answers, load, lists } = start()
  const loads = [load(404), load(21), load(22)]
  answers.get(22)?.()
  await loads[2]
  answers.get(21)?.()
  answers.get(404)?.()
  await Promise.all(loads)
  expect(lists()).toEqual(['', 'null: ', '22: 221'])
  expect(notifier.state.requestState).toBe('success')
})
