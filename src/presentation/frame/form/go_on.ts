import type { KeyboardEvent } from 'react'

import { giveFocus } from '@/core/navigation/give_focus'

/** Fields, buttons that open a choice, and the button that submits. Other buttons, such as a password's eye, don't count. */
const STEPS = ':is(input, select, textarea, button[aria-haspopup]):enabled, [data-submits]'

/**
 * The keyboard's Enter key leads to the next field, except where it begins a new line. In the last field it presses the
 * button that says `data-submits`, or closes the keyboard if there is none.
 */
export function goOn({ key, target, currentTarget, nativeEvent }: KeyboardEvent): void {
  const isTaken = target instanceof HTMLElement && nativeEvent.defaultPrevented // a text field does so for this function
  if (key !== 'Enter' || !isTaken) return
  const steps = [...currentTarget.querySelectorAll<HTMLElement>(STEPS)]
  const next = steps[steps.indexOf(target) + 1]
  if (!next) return target.blur()
  if (!next.dataset.submits) return next.focus()
  giveFocus(next)
  next.click()
}
