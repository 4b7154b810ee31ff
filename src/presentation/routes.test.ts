import { expect, it } from 'vitest'

import { matcher } from '@/core/navigation/route'

import { routes } from './routes'

const match = matcher(routes)

it('every route is found by the location that it writes', () => {
  const wrong = Object.entries(routes).filter(([name, route]) => match(route.at())?.name !== name).map(([name]) => name)
  expect(wrong).toEqual([])
})

it.each<[string, string | undefined, object?]>([
  ['/cr/order/detail', 'cr_order_detail', { orderId: '' }],
  ['/cg/order/progress', 'cg_order_progress', { orderId: '' }],
  ['/cg/order/12%2F3', 'cg_order_detail', { orderId: '12/3' }],
  ['/cg/order/', 'cg_order', {}],
  ['/cg/training/course/x', 'cg_training_course_detail', { courseId: 0 }],
  ['/cg/training/course/12/learn', 'cg_training_course_learn', { courseId: 12 }],
  ['/cg/mine/wallet/withdrawal?balance=12.5', 'cg_withdrawal', { balance: 12.5 }],
  ['/cr/my/wallet/payment-password?has_password=1', 'cr_payment_password', { hasPassword: false }],
  ['/cr/mine/my-health/medical-history/record/edit', 'cr_medical_record_edit', { recordId: null, orderId: null, serviceName: '' }],
  ['/cr/mine/my-health/medical-history/record?record_id=7.5', 'cr_medical_record', { recordId: 0, isShared: false }],
  ['/guest/agreements?role=CR', 'guest_agreements', { role: null }],
  ['/webview', 'webview', { url: '', title: '协议详情' }],
  ['/nowhere', undefined],
  ['/cg/order/%E0%A4%A', undefined],
])('%s', (location, name, args) => {
  expect(match(location)).toEqual(name ? { name, args } : null)
})

it('writes arguments so that they are read back as they were', () => {
  const url = 'https://a.example/x?a=1&b=2#c'
  expect(match(routes.webview.at({ url, title: '服务 协议&规则' }))?.args).toEqual({ url, title: '服务 协议&规则' })
  expect(match(routes.cg_order_detail.at({ orderId: 'a/b c' }))?.args).toEqual({ orderId: 'a/b c' })
})
