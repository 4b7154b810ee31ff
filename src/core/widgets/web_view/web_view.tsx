import { useEffect, useState } from 'react'

import { classNames } from '@/core/widgets/class_names'
import { Spinner } from '@/core/widgets/spinner'
import { followFrameHistory } from '@/platform/system_back'

import styles from './web_view.module.css'

/** The address in full, or `null` unless it leads to a web page. */
export function webAddressOf(text: string): string | null {
  return /^https?:/i.test(text.trim()) && URL.canParse(text) ? new URL(text).href : null
}

interface Props {
  /** As `webAddressOf` gives it. */
  address?: string
  /** A whole page as text, in place of an address. */
  html?: string
  title: string
  className?: string
}

/** Shows a page from outside. Its scripts run, but without our origin they reach nothing of ours. */
export function WebView({ address, html, title, className }: Props) {
  const [isLoading, setIsLoading] = useState(true)
  // A page of another origin keeps that: without any, it has no storage, and many pages stay empty.
  const isElsewhere = address !== undefined && new URL(address).origin !== location.origin
  useEffect(followFrameHistory, [])
  return (
    <div className={classNames(styles.view, className)}>
      <iframe
        className={styles.frame}
        src={address}
        srcDoc={html}
        title={title}
        sandbox={`allow-scripts allow-forms allow-popups ${isElsewhere ? 'allow-same-origin' : ''}`}
        referrerPolicy="no-referrer"
        onLoad={() => setIsLoading(false)}
      />
      {isLoading && <Spinner label="加载中" className={styles.spinner} />}
    </div>
  )
}
