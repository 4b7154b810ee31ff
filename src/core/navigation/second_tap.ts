/** A finger that came down, and what it could have pressed there. */
interface Touch {
  readonly x: number
  readonly y: number
  readonly time: number
  readonly lay: ReadonlySet<Element | null | undefined>
  /** Whether it pressed one of the ways out. */
  ledOut?: boolean
}

/** For as long, in ms, a tap may come from a hand that trembles, or from somebody who has not seen yet what the last one did. */
const UNREAD = 1000
/** Ways out are often taken one after the other. The first must not close what an impatient hand has just opened. */
const WAY_OUT = 400
/** As far, in px, as the second tap may miss the place of the first. What can be pressed is larger. */
const NEAR = 30

/** Whatever can't be pressed is part of the ground. */
const controlOf = (element: Element | null) => element?.closest('a, button, label, [tabindex="0"], [data-place]')

const around = [-NEAR, 0, NEAR]
const controlsAt = (x: number, y: number) =>
  new Set(around.flatMap((right) => around.map((down) => controlOf(document.elementFromPoint(x + right, y + down)))))

let finger: Touch | undefined
/** The last one that counted. */
let last: Touch | undefined

addEventListener('pointerdown', ({ clientX: x, clientY: y, timeStamp: time }) => {
  finger = { x, y, time, lay: controlsAt(x, y) }
}, { capture: true })
// Whoever scrolls has looked for another place.
for (const scroll of ['pointercancel', 'wheel']) addEventListener(scroll, () => { last = undefined }, { capture: true, passive: true })

/**
 * Whether this click repeats the last tap, and would answer what nobody has read: something that did not lie there when
 * that tap was made. Keys and screen readers press a control wherever it lies, and never one that they have not met.
 */
export function isSecondTap({ target, detail }: Pick<MouseEvent, 'target' | 'detail'>): boolean {
  if (!detail || !finger || finger === last) return false // a key, or what the label of a box passes on
  const answered = target as Element
  finger.ledOut = answered.closest('[data-way-out]') !== null
  const soon = finger.ledOut && last?.ledOut ? WAY_OUT : UNREAD
  const isAgain = last && finger.time - last.time < soon && Math.hypot(finger.x - last.x, finger.y - last.y) < NEAR
  if (isAgain && !last!.lay.has(controlOf(answered))) return true
  last = finger
  return false
}
