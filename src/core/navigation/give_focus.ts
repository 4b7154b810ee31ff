/** Whether the last key wrote text, as the keys on a phone's screen do. Then people need no ring around the focus. */
let isTyping = false
addEventListener('keydown', ({ key, target }) => {
  isTyping = key !== 'Tab' && key !== 'Escape' && target instanceof Element && target.matches('input, textarea')
}, { capture: true })

/** Gives the focus to what the app itself leads to, without scrolling the page. */
export const giveFocus = (element: HTMLElement | null | undefined): void =>
  element?.focus({ preventScroll: true, focusVisible: isTyping ? false : undefined })
