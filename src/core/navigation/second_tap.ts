/** A finger that came down, and what it could have pressed there. */
interface Touch {
  readonly x: number
  readonly y: number
  readonly time: number
  /** When the first tap of this row was made: in a row, each tap follows the one before it without a `REST`. */
  readonly since: number
  readonly controls: ReadonlySet<Element | null | undefined>
  /** Whether it pressed a way out, which is marked by `data-way-out`. */
  ledOut?: boolean
}

/** In ms. A tap that comes sooner after something has appeared can't be meant for it: people need that long to read. */
const UNREAD = 1000
/**
 * In ms, in place of `UNREAD` for a way out that appears where another one was just taken: people often take several in a
 * row. After any other tap `UNREAD` counts: an impatient hand must not close what it has just opened.
 */
const WAY_OUT = 400
/** In ms. A person who taps again sooner than this has not seen what has appeared meanwhile. */
const REST = 500
/** In ms, in place of `UNREAD` for a person who taps on without a `REST`. After so long they have looked. */
const HAMMERING = 3000
/** In px. Two taps that lie closer than this are taken for taps at the same place. */
const NEAR = 30

/** The control that a tap here presses. Where it hits only text or ground, that is the whole page, dialog or sheet. */
const controlOf = (element: Element | null) => element?.closest('a, button, label, [tabindex="0"], [data-place]')

const around = [-NEAR, 0, NEAR]
const controlsAt = (x: number, y: number) =>
  new Set(around.flatMap((right) => around.map((down) => controlOf(document.elementFromPoint(x + right, y + down)))))

/** When each element has appeared, which may be long after the tap that asked for it. */
const arrivals = new WeakMap<Node, number>()
new MutationObserver((changes) => {
  for (const { addedNodes } of changes) for (const node of addedNodes) arrivals.set(node, performance.now())
}).observe(document, { childList: true, subtree: true })

const arrivalOf = (node: Node | null | undefined): number =>
  node ? Math.max(arrivals.get(node) ?? 0, arrivalOf(node.parentNode)) : 0

let finger: Touch | undefined
/** The last touch whose click counted. */
let last: Touch | undefined

addEventListener('pointerdown', ({ clientX: x, clientY: y, timeStamp: time }) => {
  finger = { x, y, time, since: finger && time - finger.time < REST ? finger.since : time, controls: controlsAt(x, y) }
}, { capture: true })
// A person who scrolls or types has seen the page: their next tap counts.
for (const sight of ['pointercancel', 'wheel', 'beforeinput']) {
  addEventListener(sight, () => { last = undefined }, { capture: true, passive: true })
}

/**
 * Whether this click is a second tap at the same place, and hits something that has appeared there only since the first: the
 * person can't have read it. Keys and screen readers press a control wherever it lies, so their clicks always count.
 */
export function isSecondTap({ target, detail }: Pick<MouseEvent, 'target' | 'detail'>): boolean {
  if (!detail || !finger || finger === last) return false // a click by a key, or one that a label passes on to its box
  const answered = target as Element
  const control = controlOf(answered)
  finger.ledOut = answered.closest('[data-way-out]') !== null
  const isNew = last && Math.hypot(finger.x - last.x, finger.y - last.y) < NEAR && !last.controls.has(control)
  if (isNew && !answered.closest('[role=tab]')) {
    const arrival = arrivalOf(control)
    const soon = finger.ledOut && last!.ledOut ? WAY_OUT : finger.since < arrival ? HAMMERING : UNREAD
    if (finger.time - Math.max(last!.time, arrival) < soon) return true
  }
  last = finger
  return false
}
