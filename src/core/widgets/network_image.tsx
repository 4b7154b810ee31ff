import { type ReactNode, useState } from 'react'

interface Props {
  src: string | null | undefined
  /** Shown where there is no picture or it can't be loaded. */
  fallback?: ReactNode
  /** Left empty where the picture tells nothing that the text beside it doesn't. */
  alt?: string
  className?: string
}

export function NetworkImage({ src, fallback = null, alt = '', className }: Props) {
  const address = src?.trim()
  const [failed, setFailed] = useState<string>()
  if (!address || address === failed) return fallback
  return <img className={className} src={address} alt={alt} decoding="async" onError={() => setFailed(address)} />
}
