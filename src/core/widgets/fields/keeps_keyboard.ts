import type { MouseEvent } from 'react'

/** For what holds the buttons of a field: pressing one leaves the focus, and with it the keyboard, where they are. */
export const keepsKeyboard = { onMouseDown: (event: MouseEvent) => event.preventDefault() }
