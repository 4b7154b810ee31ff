import { MethodChannel } from '@/platform/method_channel'

/** The host reports each opened link here, but the app does nothing then: it follows a link only when it starts with it. */
export function initDeepLinks(): void {
  new MethodChannel('com.quvo.app/url_handler').handle({ handleUrl: () => {} })
}
