import { useLayoutEffect } from 'react'

import { giveFocus } from '@/core/navigation/give_focus'

/** While `isHeld`, a part of the page is inert. Afterwards the element that had the focus before gets it back. */
export function useFocusBack(isHeld: boolean): void {
  useLayoutEffect(() => {
    if (!isHeld) return
    const focused = document.activeElement
    return () => {
      if (focused instanceof HTMLElement && document.activeElement === document.body) giveFocus(focused)
    }
  }, [isHeld])
}
