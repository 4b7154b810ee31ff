import { expect, it } from 'vitest'

import { getPublishTime } from './publish_time'

it.each([
  [null, ''], [59, '59分钟之前'], [60, '1小时之前'], [1440, '24小时之前'], [1441, '1天之前'], [2880, '2天之前'],
])('%s minutes ago: %s', (minutes, text) => {
  expect(getPublishTime(minutes)).toBe(text)
})
