import { afterEach, expect, it, vi } from 'vitest'

import { upgradeAddresses } from './upgrade_addresses'

afterEach(() => vi.unstubAllEnvs())

it('tries the markets first, then the web page of the store, then what the server says', () => {
  vi.stubEnv('VITE_APP_STORE_HOST', 'store.test')
  const addresses = upgradeAddresses('com.app', {
    storeUrl: ' market://details?id=other ', downloadUrl: 'https://app.test/new.apk',
  })
  expect(addresses[0]).toBe('market://details?id=com.app')
  expect(addresses.slice(7)).toEqual([
    'https://store.test/store/apps/details?id=com.app', 'market://details?id=other', 'https://app.test/new.apk',
  ])
})

it.each(['javascript:alert(1)', 'intent://scan#Intent;end', 'file:///sdcard/x.apk', 'tel:110', 'new.apk', ' ', null])(
  'never opens %s, though a server says so',
  (address) => expect(upgradeAddresses('com.app', { storeUrl: address, downloadUrl: address })).toHaveLength(7),
)
