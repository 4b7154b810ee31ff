/*
 * A web view leaves out the click of a finger that rests on a button for half a second, and of one that taps while a thumb of
 * the other hand touches the screen. Many old people press like that, and elsewhere on the phone it works. So these clicks are
 * made here, when the finger leaves.
 */

interface Finger {
  readonly x: number
  readonly y: number
  readonly time: number
  /** What it will press when it leaves. */
  control: HTMLElement | null
  /** Whether the web view will make no click of it. */
  isLeftOut: boolean
}

const FIELDS = 'textarea, [type=text], [type=password]'
const CONTROLS = `a, button, label, input, [role=button], [role=link], [role=option], ${FIELDS}`

/** In ms. A finger that rests for longer holds the phone. */
const HOLDS = 3000
/** In px. A finger that moves further does something else, and so do those beside it. */
const NEAR = 15

/** Those that touch the screen. */
const fingers = new Map<number, Finger>()

addEventListener('pointerdown', ({ pointerId, pointerType, isPrimary, target, clientX: x, clientY: y, timeStamp: time }) => {
  if (isPrimary) fingers.clear()
  for (const other of fingers.values()) other.isLeftOut = true
  const control = pointerType === 'touch' ? (target as Element).closest<HTMLElement>(CONTROLS) : null
  fingers.set(pointerId, { x, y, time, control, isLeftOut: !isPrimary })
}, { capture: true })

// So the browser tells that a finger has rested. It would go on with a menu, or let a link or a picture be dragged away.
addEventListener('contextmenu', (event) => {
  for (const finger of fingers.values()) {
    finger.isLeftOut = true
    if (finger.control?.matches(FIELDS)) finger.control = null // there, a long press opens the clipboard
    if (finger.control) event.preventDefault()
  }
}, { capture: true })
addEventListener('dragstart', (event) => event.preventDefault(), { capture: true })

addEventListener('pointermove', ({ pointerId, clientX, clientY }) => {
  const moved = fingers.get(pointerId)
  if (!moved || Math.hypot(clientX - moved.x, clientY - moved.y) < NEAR) return
  for (const finger of fingers.values()) finger.control = null
}, { capture: true })

addEventListener('pointercancel', ({ pointerId }) => fingers.delete(pointerId), { capture: true })

addEventListener('pointerup', ({ pointerId, clientX, clientY, timeStamp }) => {
  const finger = fingers.get(pointerId)
  fingers.delete(pointerId)
  const control = finger?.control
  if (!control || !finger.isLeftOut || timeStamp - finger.time > HOLDS) return
  // Those that came before this one and are still there hold the phone.
  for (const other of fingers.values()) if (other.time < finger.time) other.control = null
  const click = new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1, clientX, clientY })
  // Later, like every other click: by then, all that follows fingers knows that this one has left.
  setTimeout(() => {
    if (control.matches(FIELDS)) control.focus()
    control.dispatchEvent(click)
  })
}, { capture: true })
