/*
 * A web view leaves out the click of a finger that rests on a button for half a second, and of one that taps while a thumb of
 * the other hand touches the screen. Many old people press like that, and elsewhere on the phone it works. So these clicks are
 * made here, when the finger leaves.
 */

interface Finger {
  x: number
  y: number
  readonly time: number
  /** What it will press when it leaves. */
  target: HTMLElement | null
  /** Whether the web view will make no click of it. */
  isLeftOut: boolean
}

/** In ms. A finger that rests for longer holds the phone. */
const HOLDS = 3000
/** In px. A finger that moves further does something else, and so do those beside it. */
const NEAR = 15

/** Those that touch the screen. Once one of them has scrolled, pointer events tell of the last finger only. */
const fingers = new Map<number, Finger>()

addEventListener('touchstart', ({ touches, changedTouches, target, timeStamp: time }) => {
  if (touches.length === changedTouches.length) fingers.clear()
  // A thumb that has scrolled and now rests still trembles: only how far it moves from here on counts.
  for (const { identifier, clientX: x, clientY: y } of touches) Object.assign(fingers.get(identifier) ?? {}, { x, y })
  for (const { identifier, clientX: x, clientY: y } of changedTouches) {
    fingers.set(identifier, { x, y, time, target: target as HTMLElement, isLeftOut: false })
  }
  if (fingers.size > 1) for (const finger of fingers.values()) finger.isLeftOut = true
}, { capture: true, passive: true })

// So the browser tells that a finger has rested. It would go on with a menu, or let a link or a picture be dragged away.
addEventListener('contextmenu', (event) => {
  for (const finger of fingers.values()) {
    finger.isLeftOut = true
    if (!finger.target) continue
    if (getComputedStyle(finger.target).userSelect === 'none') event.preventDefault()
    else finger.target = null // there, a finger that rests chooses a text, or opens the clipboard
  }
}, { capture: true })
addEventListener('dragstart', (event) => event.preventDefault(), { capture: true })

addEventListener('touchmove', ({ changedTouches }) => {
  for (const { identifier, clientX, clientY } of changedTouches) {
    const moved = fingers.get(identifier)
    if (!moved || Math.hypot(clientX - moved.x, clientY - moved.y) < NEAR) continue
    for (const finger of fingers.values()) finger.target = null
  }
}, { capture: true, passive: true })

addEventListener('touchcancel', () => fingers.clear(), { capture: true })

addEventListener('touchend', ({ changedTouches, timeStamp }) => {
  for (const { identifier, clientX, clientY } of changedTouches) {
    const finger = fingers.get(identifier)
    fingers.delete(identifier)
    const target = finger?.target
    if (!target || !finger.isLeftOut || timeStamp - finger.time > HOLDS) continue
    // Those that came before this one and are still there hold the phone.
    for (const other of fingers.values()) if (other.time < finger.time) other.target = null
    const click = new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1, clientX, clientY })
    // Later, like every other click: by then, all that follows fingers knows that this one has left.
    setTimeout(() => {
      if (target.matches('textarea, [type=text], [type=password]')) target.focus()
      target.dispatchEvent(click)
    })
  }
}, { capture: true })
