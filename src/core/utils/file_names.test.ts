import { expect, it } from 'vitest'

import { hashFilename } from './file_names'

it('shortens long names, keeps them apart and cuts no character in two', () => {
  const long = '检查报告'.repeat(5)
  const names = [`${long}一.jpg`, `${long}二.jpg`].map(hashFilename)
  expect(names[0]).toMatch(new RegExp(`^${long}\\d+\\.jpg$`))
  expect(names[0]).not.toBe(names[1])
  expect(hashFilename(`${'a'.repeat(19)}😀😀.tar.gz`)).toMatch(/^a{19}😀\d+\.gz$/u)
  expect([hashFilename('').length, /^scan\d+$/.test(hashFilename('scan'))]).toEqual([0, true])
})
