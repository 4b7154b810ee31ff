import { MethodChannel } from '@/platform/method_channel'

/** The host tells here of opened links; where they lead is decided when the app starts with their location. */
export function initDeepLinks(): void {
  new MethodChannel('com.quvo.app/url_handler').handle({ handleUrl: () => {} })
}
