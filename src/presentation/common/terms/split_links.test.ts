import { expect, it } from 'vitest'

import { splitLinks } from './split_links'

it.each([
  ['once, where it first occurs', '协议和协议', ['协议'], '[协议]和协议'],
  ['in the order of the links', '协议、规则、协议', ['规则', '协议'], '协议、[规则]、[协议]'],
  ['not when it comes before the link before it', '协议和规则', ['规则', '协议'], '协议和[规则]'],
  ['not when it does not occur', '已阅读', ['协议'], '已阅读'],
])('a phrase becomes a link %s', (_, text, phrases, expected) => {
  const pieces = splitLinks(text, phrases.map((phrase) => ({ text: phrase })))
  expect(pieces.map((piece) => (piece.link ? `[${piece.text}]` : piece.text)).join('')).toBe(expected)
})
