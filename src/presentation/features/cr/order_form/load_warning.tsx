import type { LoadNotifier } from '@/core/state/load_notifier'
import type { NotifierProvider } from '@/core/state/provider'
import { useNotifier, useWatch } from '@/core/state/react'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { CardWarning } from '@/presentation/frame/card/card'

interface Props<T> {
  of: NotifierProvider<LoadNotifier<T>>
  children: string
}

/** Stands where a part of the form could not be loaded, with the way to try again. */
export function LoadWarning<T>({ of, children }: Props<T>) {
  const notifier = useNotifier(of)
  const { state } = useWatch(of)
  return state === 'error' && (
    <CardWarning>
      {children}
      <TextButton onPressed={() => notifier.load()}>重新加载</TextButton>
    </CardWarning>
  )
}
