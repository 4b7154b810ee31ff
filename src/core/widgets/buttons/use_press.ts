import { useRef, useState } from 'react'

import { tellFailure } from '@/core/network/tell_failure'

/** What a press does. If it gives a promise, no further press counts until that ends, and a failure of it is told. */
export type OnPress = () => unknown

/** Whether the work of a press runs, and the way to press. A key that is held down starts it only once. */
export function usePress(onPress: OnPress | undefined): [isBusy: boolean, press: () => void] {
  const isRunning = useRef(false)
  const [isBusy, setBusy] = useState(false)
  const press = () => {
    if (isRunning.current) return
    const work = onPress?.()
    if (!(work instanceof Promise)) return
    isRunning.current = true
    setBusy(true)
    void work.catch(tellFailure).finally(() => {
      isRunning.current = false
      setBusy(false)
    })
  }
  return [isBusy, press]
}
