import { type ReactNode, useState } from 'react'

interface Props {
  src: string | null | undefined
  /** Shown where there is no picture or it can't be loaded. */
  fallback?: ReactNode
  /** Left empty where the picture tells nothing that the text beside it doesn't. */
  alt?: string
  className?: string
}

/**
 * Until it is complete, the picture lies outside of its box: while large photos were drawn as they came in, nothing else moved.
 * When another one follows, the browser itself shows the first until the other is complete.
 */
export function NetworkImage({ src, fallback = null, alt = '', className }: Props) {
  const address = src?.trim()
  const [failed, setFailed] = useState<string>()
  if (!address || address === failed) return fallback
  return (
    <img
      className={className}
      style={{ objectPosition: '-9999px' }}
      decoding="async"
      src={address}
      alt={alt}
      onLoad={({ currentTarget }) => { currentTarget.style.objectPosition = '' }}
      onError={() => setFailed(address)}
    />
  )
}
