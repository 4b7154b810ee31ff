import { WeChatService } from '@/core/services/wechat_service'
import { provider, valueProvider } from '@/core/state/provider'
import { WeChat } from '@/platform/wechat'

export const wechatServiceProvider = provider(() => new WeChatService(new WeChat()))

/** Whether the pages offer WeChat at all. */
export const weChatEntryVisibleProvider = valueProvider(true)
