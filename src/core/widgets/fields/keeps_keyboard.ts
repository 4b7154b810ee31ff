import type { MouseEvent } from 'react'

/** For the element around the buttons of a field: pressing them leaves the focus in the field, so the keyboard stays. */
export const keepsKeyboard = { onMouseDown: (event: MouseEvent) => event.preventDefault() }
