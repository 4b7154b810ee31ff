import { isValidElement } from 'react'
import { expect, it, vi } from 'vitest'

import { Navigator, Page } from '@/core/navigation/navigator'
import type { PermissionStatus } from '@/platform/permissions'

import { ImagePermissionNotice } from './image_permission_notice'
import { requestPermissionWithRationale } from './request_permission_with_rationale'

/** `deeds` is what the phone's owner does next: press a button, answer the system, go back or leave. */
const phone = vi.hoisted((): { status: PermissionStatus; shown: string[]; deeds: string[] } => (
  { status: 'notAsked', shown: [], deeds: [] }
))

vi.mock('@/platform/permissions', () => ({
  permissionStatus: async () => phone.status,
  requestPermission: async (permission: string) => {
    phone.shown.push(`system: ${permission}`)
    return (phone.status = phone.deeds.shift() as PermissionStatus)
  },
  openAppSettings: async () => phone.shown.push('settings') > 0,
}))

function openPage(): Page {
  const navigator = new Navigator((location) => ({ location, name: location, args: {} }), '/start')
  navigator.go('/start')
  void navigator.push('/page')
  const page = new Page(navigator, navigator.stack[1]!.id)
  navigator.subscribe(() => {
    const top = navigator.stack.at(-1)
    const dialog = top?.kind === 'dialog' && top.view()
    if (!isValidElement<Record<string, string | (() => void)>>(dialog)) return
    const { title, primaryText, onPrimary, confirmText, onConfirm, cancelText, onCancel } = dialog.props
    phone.shown.push(String(title))
    const deeds = {
      [`${primaryText}`]: onPrimary,
      [`${confirmText}`]: onConfirm,
      [`${cancelText}`]: onCancel,
      back: () => navigator.back(),
      leave: () => navigator.go('/elsewhere'),
    }
    const deed = deeds[phone.deeds.shift()!]
    queueMicrotask(() => typeof deed === 'function' && deed())
  })
  return page
}

const ask = {
  location: requestPermissionWithRationale,
  camera: (page: Page) => ImagePermissionNotice.showCameraNotice(page, '拍摄头像'),
}
const [why, blocked, notice] = ['权限说明', '权限被永久拒绝', '照相机权限请求说明']

it.each<[keyof typeof ask, PermissionStatus, string[], boolean, string[]]>([
  ['location', 'granted', [], true, []],
  ['location', 'notAsked', ['确定', 'granted'], true, [why, 'system: location']],
  ['location', 'notAsked', ['确定', 'denied', '确定', 'granted'], true, [why, 'system: location', why, 'system: location']],
  ['location', 'denied', ['确定', 'permanentlyDenied', '去设置'], false, [why, 'system: location', blocked, 'settings']],
  ['location', 'permanentlyDenied', ['back'], false, [blocked]],
  ['location', 'notAsked', ['确定', 'notAsked', 'back'], false, [why, 'system: location', blocked]],
  ['location', 'notAsked', ['back'], false, [why]],
  ['location', 'notAsked', ['leave'], false, [why]],
  ['camera', 'granted', [], true, []],
  ['camera', 'notAsked', ['允许', 'granted'], true, [notice, 'system: camera']],
  ['camera', 'denied', ['允许', 'permanentlyDenied'], false, [notice, 'system: camera']],
  ['camera', 'notAsked', ['拒绝'], false, [notice]],
  ['camera', 'notAsked', ['back'], false, [notice]],
])('%s, %s, then %j: %s', async (permission, status, deeds, result, shown) => {
  Object.assign(phone, { status, deeds: [...deeds], shown: [] })
  expect(await ask[permission](openPage())).toBe(result)
  expect(phone).toMatchObject({ shown, deeds: [] })
})
