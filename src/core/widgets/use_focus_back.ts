import { useLayoutEffect } from 'react'

import { giveFocus } from '@/core/navigation/give_focus'

/** Gives the focus back to what had it when something was made inert around it, once that ends. */
export function useFocusBack(isHeld: boolean): void {
  useLayoutEffect(() => {
    if (!isHeld) return
    const focused = document.activeElement
    return () => {
      if (focused instanceof HTMLElement && document.activeElement === document.body) giveFocus(focused)
    }
  }, [isHeld])
}
