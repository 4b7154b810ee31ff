import type { KeyboardEvent } from 'react'

/** Lets Enter and the space bar press an element that isn't a real button. Keys in a control inside it don't press it. */
export function pressedByKey(event: KeyboardEvent<HTMLElement>): void {
  if (event.target !== event.currentTarget || (event.key !== 'Enter' && event.key !== ' ')) return
  event.preventDefault()
  event.currentTarget.click()
}
