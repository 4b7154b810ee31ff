/*
 * After a scroll, web views give no pointer events until every finger has left the screen, and many people rest a thumb there.
 * Touches go on, so the missing events are made from those, for the finger that came down last.
 */

let hasScrolled = false
addEventListener('pointercancel', () => { hasScrolled = true }, { capture: true })

/** The finger for which events are made. */
let finger: number | undefined

const make = (type: string) => ({ touches, changedTouches }: TouchEvent) => {
  if (type === 'pointerdown') {
    if (touches.length === changedTouches.length) hasScrolled = false
    finger = hasScrolled ? changedTouches[0]!.identifier : undefined
  }
  for (const { identifier, target, clientX, clientY } of changedTouches) {
    // The mouse lends its id: `setPointerCapture` refuses those of unknown pointers.
    const pointer = { pointerId: 1, pointerType: 'touch', clientX, clientY, bubbles: true, composed: true }
    if (identifier === finger) target.dispatchEvent(new PointerEvent(type, pointer))
  }
}
addEventListener('touchstart', make('pointerdown'), { capture: true, passive: true })
addEventListener('touchmove', make('pointermove'), { capture: true, passive: true })
addEventListener('touchend', make('pointerup'), { capture: true })
addEventListener('touchcancel', make('pointercancel'), { capture: true })
