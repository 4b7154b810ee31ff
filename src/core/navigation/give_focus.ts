/** Whether the last key wrote something, as those on a phone's screen do: then nobody looks for a ring. */
let isTyping = false
addEventListener('keydown', ({ key, target }) => {
  isTyping = key !== 'Tab' && key !== 'Escape' && target instanceof Element && target.matches('input, textarea')
}, { capture: true })

/** For what the app itself leads to; the page stays where it is. */
export const giveFocus = (element: HTMLElement | null | undefined): void =>
  element?.focus({ preventScroll: true, focusVisible: isTyping ? false : undefined })
