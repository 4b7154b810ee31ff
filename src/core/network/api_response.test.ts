import { expect, it, vi } from 'vitest'

import { text, whole } from '@/core/wire/readers'
import { record } from '@/core/wire/record'

import { parseList, readApiResponse } from './api_response'

const Item = record({ item_id: whole, name: text })
const item = { item_id: 1, name: 'a' }
const read = (data: unknown) => readApiResponse({ code: 0, data }, Item.read)

it.each<[unknown, boolean, number, string]>([
  [{ status: '200', msg: '好', data: {} }, true, 200, '好'],
  [{ status: 201 }, true, 201, '操作成功'],
  [{ code: 1001, message: '余额不足' }, false, 1001, '余额不足'],
  [{ code: 3.9 }, false, 3, '出错了，请稍后重试'],
  [{ success: '1', code: 500 }, true, 500, '操作成功'],
  [{ code: 0, success: false }, true, 0, '操作成功'],
  [{ success: false, msg: '已被接单' }, false, 0, '已被接单'],
  [{ success: false, message: '' }, false, 0, '出错了，请稍后重试'],
  [{ success: 'TRUE' }, true, 0, '操作成功'],
  [{}, true, 0, '操作成功'],
  [[1, 2], true, 0, '操作成功'],
  [null, true, 0, '操作成功'],
])('reads %j as success %s', (json, success, code, message) => {
  expect(readApiResponse(json)).toMatchObject({ success, code, message, error: '' })
})

it('tells data that can not be read from no data, and logs only which field it was', () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
  expect(read(item)).toMatchObject({ data: { itemId: 1, name: 'a' }, unreadable: false })
  expect(read(null)).toMatchObject({ data: null, unreadable: false, success: true })
  expect(read({ item_id: '张三' })).toMatchObject({ data: null, unreadable: true, success: true })
  expect(logged).toHaveBeenCalledExactlyOnceWith('数据类型转换失败: item_id')
  logged.mockRestore()
})

it.each<[string, unknown, number[]]>([
  ['a list without its unreadable items', [item, 5, { item_id: 2 }, { ...item, item_id: 3 }], [1, 3]],
  ['the list within a page', { data: [item], total: 30 }, [1]],
  ['a single record as a list of one', item, [1]],
])('reads %s', (_what, payload, ids) => {
  expect(parseList(payload, Item.read).map(({ itemId }) => itemId)).toEqual(ids)
})
