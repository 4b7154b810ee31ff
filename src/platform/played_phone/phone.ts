import type { Host } from '@/platform/host'

import { alipay } from './alipay'
import { links } from './links'
import { locationService } from './location'
import { permissionService, settingsService } from './permissions'
import { push } from './push'
import { wechat } from './wechat'

const services: Record<string, object> = {
  'com.quvo.app/alipay': alipay,
  'com.quvo.app/links': links,
  'com.quvo.app/permissions': permissionService,
  'com.quvo.app/push': push,
  'com.quvo.app/settings': settingsService,
  'com.quvo.app/wechat': wechat,
  'com.quvo.map/service': locationService,
}

export const invoke: Host['invoke'] = async (channel, method, argument) =>
  (services[channel] as Record<string, (argument: unknown) => Promise<unknown>>)[method]!(argument)
