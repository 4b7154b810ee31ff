import { expect, it, vi } from 'vitest'

import { fitForUpload } from './image_compression'

/** Stands for the thread that draws pictures: each pass gives the next of these sizes, or fails. */
function passes(...sizes: (number | 'fails')[]) {
  const asked: number[] = []
  vi.stubGlobal('Worker', class extends EventTarget {
    postMessage({ target }: { target: { width: number } }) {
      asked.push(target.width)
      const size = sizes.shift()
      const data = typeof size === 'number' ? new Blob([new Uint8Array(size)]) : 'no picture'
      this.dispatchEvent(new MessageEvent('message', { data }))
    }

    terminate() {}
  })
  return asked
}

it.each([
  { picked: 512_000, drawn: [], sent: 512_000, widths: [] },
  { picked: 512_001, drawn: [512_000], sent: 512_000, widths: [2000] },
  { picked: 900_000, drawn: [700_000, 600_000], sent: 600_000, widths: [2000, 1500] },
  { picked: 900_000, drawn: [700_000, 'fails' as const], sent: 700_000, widths: [2000, 1500] },
  { picked: 900_000, drawn: ['fails' as const], sent: 900_000, widths: [2000] },
])('a photo of $picked bytes is drawn at $widths and sent with $sent', async ({ picked, drawn, sent, widths }) => {
  const asked = passes(...drawn)
  const photo = await fitForUpload(new File([new Uint8Array(picked)], '1700.jpg'))
  expect(photo).toMatchObject({ name: '1700.jpg', size: sent })
  expect(asked).toEqual(widths)
})
