import type { KeyboardEvent } from 'react'

import { giveFocus } from '@/core/navigation/give_focus'

/** What asks for something, neither an eye nor any other button, and the button that sends it where a form names one. */
const STEPS = ':is(input, select, textarea, button[aria-haspopup]):enabled, [data-submits]'

/**
 * The keyboard's key leads to the field below, except where it begins a new line. Below the last one it presses the
 * button that says `data-submits`, or closes the keyboard.
 */
export function goOn({ key, target, currentTarget, nativeEvent }: KeyboardEvent): void {
  const isTaken = target instanceof HTMLElement && nativeEvent.defaultPrevented // by a text field, for this
  if (key !== 'Enter' || nativeEvent.isComposing || !isTaken) return
  const steps = [...currentTarget.querySelectorAll<HTMLElement>(STEPS)]
  const next = steps[steps.indexOf(target) + 1]
  if (!next) return target.blur()
  if (!next.dataset.submits) return next.focus()
  giveFocus(next)
  next.click()
}
