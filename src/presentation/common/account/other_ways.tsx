import { useWatch } from '@/core/state/react'
import { IconButton } from '@/core/widgets/buttons/icon_button'

import styles from './other_ways.module.css'
import { WeChatIcon } from './wechat_icon'
import { weChatEntryVisibleProvider } from './wechat_providers'

/** Offers to sign in or sign up by another app. */
export function OtherWays({ caption, onWeChat }: { caption: string; onWeChat?: () => void }) {
  if (!useWatch(weChatEntryVisibleProvider)) return null
  return (
    <section className={styles.ways}>
      <h2 className={styles.caption}>{caption}</h2>
      <IconButton aria-label="微信" onPressed={onWeChat}><WeChatIcon /></IconButton>
    </section>
  )
}
