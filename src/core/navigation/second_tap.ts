interface Tap {
  readonly x: number
  readonly y: number
  readonly time: number
}

/** Two taps as close as this, in ms and px, are one tap of a hand that trembles. */
const SOON = 400
const NEAR = 30

let last: Tap = { x: 0, y: 0, time: -SOON }
let before = last

addEventListener('pointerdown', ({ clientX: x, clientY: y, timeStamp: time }) => {
  before = last
  last = { x, y, time }
}, { capture: true })

/** Whether the tap of this moment only repeats the one before it. */
export const isSecondTap = (): boolean =>
  last.time - before.time < SOON && Math.hypot(last.x - before.x, last.y - before.y) < NEAR
