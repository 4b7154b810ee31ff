// @vitest-environment happy-dom
import { act } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, it } from 'vitest'

import { AppException } from '@/core/network/app_exception'
import { currentAppOverlay } from '@/core/services/ui_helpers'

import { BaseButton } from './base_button'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

it('pays once, however often it is pressed meanwhile, tells a failure and can be pressed again', async () => {
  const payments: ((error: Error) => void)[] = []
  const pay = () => new Promise((_, reject) => payments.push(reject))
  const box = document.createElement('div')
  await act(async () => createRoot(box).render(<BaseButton onPressed={pay}>支付</BaseButton>))
  const button = box.querySelector('button')!
  const press = () => act(async () => {
    button.click()
    button.click() // before anything could be drawn
  })
  await press()
  await press()
  expect([payments.length, button.getAttribute('aria-busy')]).toEqual([1, 'true'])
  await act(async () => payments[0]!(new AppException('余额不足')))
  expect(currentAppOverlay().toast.text).toBe('余额不足')
  await press()
  expect(payments).toHaveLength(2)
})
