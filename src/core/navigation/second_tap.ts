/** A finger that came down, and what it could have pressed there. */
interface Touch {
  readonly x: number
  readonly y: number
  readonly time: number
  /** When the first of those taps was made that follow each other without a rest. */
  readonly since: number
  readonly lay: ReadonlySet<Element | null | undefined>
  /** Whether it pressed one of the ways out. */
  ledOut?: boolean
}

/** For as long, in ms, nobody has read what has come: a hand trembles, or is impatient. */
const UNREAD = 1000
/** Ways out are often taken one after the other. The first must not close what an impatient hand has just opened. */
const WAY_OUT = 400
/** A person who taps on without such a rest has not seen what came meanwhile. */
const REST = 500
/** Nobody does so for longer without having looked. */
const HAMMERING = 3000
/** As far, in px, as the second tap may miss the place of the first. What can be pressed is larger. */
const NEAR = 30

/** Whatever can't be pressed is part of the ground. */
const controlOf = (element: Element | null) => element?.closest('a, button, label, [tabindex="0"], [data-place]')

const around = [-NEAR, 0, NEAR]
const controlsAt = (x: number, y: number) =>
  new Set(around.flatMap((right) => around.map((down) => controlOf(document.elementFromPoint(x + right, y + down)))))

/** When something came, which may be long after the tap that asked for it. */
const arrivals = new WeakMap<Node, number>()
new MutationObserver((changes) => {
  for (const { addedNodes } of changes) for (const node of addedNodes) arrivals.set(node, performance.now())
}).observe(document, { childList: true, subtree: true })

const arrivalOf = (node: Node | null | undefined): number =>
  node ? Math.max(arrivals.get(node) ?? 0, arrivalOf(node.parentNode)) : 0

let finger: Touch | undefined
/** The last one that counted. */
let last: Touch | undefined

addEventListener('pointerdown', ({ clientX: x, clientY: y, timeStamp: time }) => {
  finger = { x, y, time, since: finger && time - finger.time < REST ? finger.since : time, lay: controlsAt(x, y) }
}, { capture: true })
// A person scrolling or typing has seen the page.
for (const sight of ['pointercancel', 'wheel', 'beforeinput']) {
  addEventListener(sight, () => { last = undefined }, { capture: true, passive: true })
}

/**
 * Whether this click repeats the last tap, and would answer what nobody has read: something that did not lie there when
 * that tap was made. Keys and screen readers press a control wherever it lies, and never one that they have not met.
 */
export function isSecondTap({ target, detail }: Pick<MouseEvent, 'target' | 'detail'>): boolean {
  if (!detail || !finger || finger === last) return false // a key, or what the label of a box passes on
  const answered = target as Element
  const control = controlOf(answered)
  finger.ledOut = answered.closest('[data-way-out]') !== null
  const isNew = last && Math.hypot(finger.x - last.x, finger.y - last.y) < NEAR && !last.lay.has(control)
  if (isNew && !answered.closest('[role=tab]')) {
    const arrival = arrivalOf(control)
    const soon = finger.ledOut && last!.ledOut ? WAY_OUT : finger.since < arrival ? HAMMERING : UNREAD
    if (finger.time - Math.max(last!.time, arrival) < soon) return true
  }
  last = finger
  return false
}
