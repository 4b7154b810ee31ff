// @vitest-environment happy-dom
import { expect, it } from 'vitest'

import { isSecondTap } from './second_tap'

/** Buttons side by side, all of which say the same; each letter is another one, "<" and ">" are ways out. */
const WIDTH = 44
const buttons = new Map<string, HTMLElement>()
function buttonAt(screen: string, x: number): HTMLElement | null {
  const letter = screen[Math.floor(x / WIDTH)]
  if (!letter) return null
  const button = buttons.get(letter) ?? document.createElement('button')
  button.toggleAttribute('data-way-out', '<>'.includes(letter))
  buttons.set(letter, button)
  return button
}

const scroll = () => void dispatchEvent(new Event('pointercancel'))
const press = (screen: string, x: number, detail: number) => !isSecondTap({ target: buttonAt(screen, x), detail })
const tap = (time: number, screen: string, x = 20) => (start: number) => {
  document.elementFromPoint = (x) => buttonAt(screen, x)
  const touch = new PointerEvent('pointerdown', { clientX: x })
  Object.defineProperty(touch, 'timeStamp', { value: start + time })
  dispatchEvent(touch)
  return press(screen, x, 1)
}
const key = (screen: string) => () => press(screen, 20, 0)

let start = 0
it.each<[string, ((start: number) => boolean | void)[], boolean[]]>([
  ['a key counts before any touch', [key('A')], [true]],
  ['what lay there counts: digits, steppers, arrows, boxes', [tap(0, 'AB'), tap(80, 'AB'), tap(160, 'AB', 48)], [true, true, true]],
  ['what has come since counts after a second, however often it is tapped',
    [tap(0, 'A'), tap(100, 'B'), tap(900, 'B'), tap(1000, 'B')], [true, false, false, true]],
  ['what has moved there has come too', [tap(0, 'A B'), tap(900, 'B')], [true, false]],
  ['another place is another question', [tap(0, 'AB'), tap(100, 'AC', 60)], [true, true]],
  ['one way out after another counts sooner', [tap(0, '<A'), tap(300, '>A'), tap(400, '>A')], [true, false, true]],
  ['a way out does not take back what the last tap has opened', [tap(0, 'A'), tap(900, '<'), tap(1000, '<')], [true, false, true]],
  ['whoever has scrolled means what lies there', [tap(0, 'A'), scroll, tap(300, 'B')], [true, true]],
  ['a key counts long after a double tap, and at once', [tap(0, 'A'), tap(80, 'A'), key('B'), key('B')], [true, true, true, true]],
])('%s', (_what, steps, counted) => {
  start += 10_000
  expect(steps.map((step) => step(start)).filter((counts) => counts !== undefined)).toEqual(counted)
})
