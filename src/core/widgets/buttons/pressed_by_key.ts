import type { KeyboardEvent } from 'react'

/** Gives an element that only plays a button the keys of a real one; keys of controls inside it are theirs. */
export function pressedByKey(event: KeyboardEvent<HTMLElement>): void {
  if (event.target !== event.currentTarget || (event.key !== 'Enter' && event.key !== ' ')) return
  event.preventDefault()
  event.currentTarget.click()
}
