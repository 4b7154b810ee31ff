import { describe, expect, it } from 'vitest'

import { countCharacters, date, digitsOnly, type Format, mobile, money, oneLine, settle } from './text_edit'

/** "ab|c" is the text "abc" with the caret after the "b". */
const edit = (marked: string) => ({ text: marked.replace('|', ''), caret: marked.indexOf('|') })
const marked = ({ text, caret }: { text: string; caret: number }) => `${text.slice(0, caret)}|${text.slice(caret)}`

it.each<[string, Format, string, string, string]>([
  ['drops what is no digit and keeps the caret', digitsOnly, '138', '13a|8', '13|8'],
  ['takes a pasted number with blanks', digitsOnly, '', '138 1234 5678|', '13812345678|'],
  ['takes the country out of a pasted number', mobile, '', '+86 138 0000 0001|', '13800000001|'],
  ['keeps a number that is still typed', mobile, '8', '86|', '86|'],
  ['takes digits as wide as a character', mobile, '', '１３８０００００００１|', '13800000001|'],
  ['takes an amount of them', money, '', '３５．５|', '35.5|'],
  ['takes a comma for the point', money, '3', '3,|', '3.|'],
  ['refuses a third decimal whole', money, '3.25', '3.2|25', '3.|25'],
  ['refuses a second point', money, '1.2', '1.2.|', '1.2|'],
  ['refuses a sign', money, '5', '-|5', '|5'],
  ['makes one line of an address', oneLine, '', '中山北路\n200号|', '中山北路 200号|'],
  ['puts the slashes of a date', date, '2026/01/3', '2026/01/31|', '2026/01/31|'],
  ['moves the caret over a new slash', date, '2026', '20260|', '2026/0|'],
  ['leaves the caret where a digit was taken out', date, '2026/01/31', '2026/|1/31', '2026/|13/1'],
  ['takes a dictated date', date, '', '1948年3月6日|', '1948/03/06|'],
  ['takes a copied date', date, '', '1948-3-16|', '1948/03/16|'],
  ['takes a slash for the end of a month', date, '1948/3', '1948/3/|', '1948/03|'],
  ['takes a copied date with slashes', date, '1948/03/16', '1949/3/16|', '1949/03/16|'],
  ['waits for the second digit of a month that is typed anew', date, '1948/03/16', '1948/1|/16', '1948/1|1/6'],
  ['waits for the second digit of a month', date, '1948', '19481|', '1948/1|'],
  ['refuses a ninth digit wherever it is typed', date, '2026/01/31', '2026/5|01/31', '2026/|01/31'],
])('%s', (_, format, before, typed, kept) => {
  expect(marked(settle(before, edit(typed), format))).toBe(kept)
})

describe('a limit', () => {
  it.each([
    ['takes the surplus from what was typed', '中国人', '中国很大很|人', 4, '中国很|人'],
    ['refuses more when it is full, in the middle too', '中国人民', '中国新|人民', 4, '中国|人民'],
    ['counts as a person does', '', '👨‍👩‍👧𠮷é好|', 4, '👨‍👩‍👧𠮷é好|'],
    ['lets a text that was too long from the start be shortened', '一二三四五六', '一二三|五六', 4, '一二三|五六'],
  ])('%s', (_, before, typed, limit, kept) => {
    expect(marked(settle(before, edit(typed), undefined, limit))).toBe(kept)
  })

  it('holds for digits after the blanks between them are gone', () => {
    expect(settle('', edit('138 1234 56789|'), digitsOnly, 11).text).toBe('13812345678')
    expect(countCharacters('👨‍👩‍👧好')).toBe(2)
  })
})
