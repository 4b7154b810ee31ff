import type { LoadNotifier } from '@/core/state/load_notifier'
import type { NotifierProvider } from '@/core/state/provider'
import { useNotifier, useWatch } from '@/core/state/react'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { Spread } from '@/core/widgets/spread/spread'
import { CardWarning } from '@/presentation/frame/card/card'

interface Props<T> {
  of: NotifierProvider<LoadNotifier<T>>
  /** Says what could not be loaded. The reason follows it. */
  children: string
  /** What "重新加载" does. Without this, it loads `of` again. */
  onRetry?: () => Promise<void>
}

/** Shown if a part of the form could not be loaded, with a button to try again. */
export function LoadWarning<T>({ of, children, onRetry }: Props<T>) {
  const notifier = useNotifier(of)
  const { state, error } = useWatch(of)
  return state === 'error' && (
    <CardWarning>
      <Spread end={<TextButton onPressed={onRetry ?? (() => notifier.load())}>重新加载</TextButton>}>{children}：{error}</Spread>
    </CardWarning>
  )
}
