import { expect, it } from 'vitest'

import { Navigator } from '@/core/navigation/navigator'
import { Scope } from '@/core/state/scope'
import { orderListRefreshTriggerProvider, trainingRefreshTriggerProvider } from '@/presentation/frame/shell/route_state_providers'

import { observeRoutes } from './route_observer'

it('raises the refresh of a caregiver tab once for each arrival there', () => {
  const scope = new Scope()
  const shell = (location: string) => (/^\/cg\/(home|order|training)$/.test(location) ? 'cg' : undefined)
  const navigator = new Navigator((location) => ({ location, name: location, args: {}, shell: shell(location) }), '/')
  observeRoutes(navigator, scope)
  const raised = () => [scope.read(orderListRefreshTriggerProvider), scope.read(trainingRefreshTriggerProvider)]

  navigator.go('/cg/home')
  navigator.go('/cg/order')
  expect(raised()).toEqual([1, 0])
  void navigator.showOverlay('dialog', navigator.stack[0]!, () => null)
  navigator.back()
  void navigator.pushView(() => null)
  navigator.back()
  expect(raised()).toEqual([1, 0])
  void navigator.push('/cg/order/7')
  navigator.back()
  navigator.go('/cg/training')
  expect(raised()).toEqual([2, 1])
})
