// @vitest-environment happy-dom
import { act } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, it, vi } from 'vitest'

import { LazyView } from './lazy_view'
import { lazyPage } from './router/lazy_page'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

it('a page whose code could not be loaded asks for it again when it is opened again', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const load = vi.fn(async () => () => <p>there</p>).mockRejectedValueOnce(new Error('offline'))
  const page = lazyPage(load)
  const open = async () => {
    const box = document.createElement('div')
    const root = createRoot(box)
    await act(async () => root.render(<LazyView page={page} args={{}} />))
    const text = box.textContent
    await act(async () => root.unmount())
    return text
  }
  expect(await open()).toContain('页面加载失败')
  expect(await open()).toBe('there')
  expect(await open()).toBe('there')
  expect(load).toHaveBeenCalledTimes(2)
})
