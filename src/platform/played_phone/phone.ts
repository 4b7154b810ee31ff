import type { Host } from '@/platform/method_channel'

import { links } from './links'

const services: Record<string, object> = { 'com.quvo.app/links': links }

export const invoke: Host['invoke'] = async (channel, method, argument) =>
  (services[channel] as Record<string, (argument: unknown) => Promise<unknown>>)[method]!(argument)
