// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'

import { isSecondTap } from './second_tap'

/** Buttons side by side. Each letter of a screen stands for one button; "<" and ">" are ways out, "T" is a tab. */
const WIDTH = 44
const buttons = new Map<string, HTMLElement>()
function buttonAt(screen: string, x: number): HTMLElement | null {
  const letter = screen[Math.floor(x / WIDTH)]
  if (!letter) return null
  const button = buttons.get(letter) ?? document.createElement('button')
  button.toggleAttribute('data-way-out', '<>'.includes(letter))
  if (letter === 'T') button.role = 'tab'
  buttons.set(letter, button)
  return button
}

const scroll = () => void dispatchEvent(new Event('pointercancel'))
const type = () => void dispatchEvent(new Event('beforeinput'))
const press = (screen: string, x: number, detail: number) => !isSecondTap({ target: buttonAt(screen, x), detail })
const tap = (time: number, screen: string, x = 20) => (start: number) => {
  document.elementFromPoint = (x) => buttonAt(screen, x)
  const touch = new PointerEvent('pointerdown', { clientX: x })
  Object.defineProperty(touch, 'timeStamp', { value: start + time })
  dispatchEvent(touch)
  return press(screen, x, 1)
}
const key = (screen: string) => () => press(screen, 20, 0)
/** A slow answer of the server brings this button after `time` ms. */
const come = (time: number, letter: string) => async (start: number) => {
  vi.spyOn(performance, 'now').mockReturnValue(start + time)
  document.body.append(buttonAt(letter, 20)!)
  await Promise.resolve() // until the observer has seen the button
}

let start = 0
it.each<[string, ((start: number) => boolean | void | Promise<void>)[], boolean[]]>([
  ['a key counts before any touch', [key('A')], [true]],
  ['what lay there counts: digits, steppers, arrows, boxes', [tap(0, 'AB'), tap(80, 'AB'), tap(160, 'AB', 48)], [true, true, true]],
  ['what has come since counts after a second', [tap(0, 'A'), tap(100, 'B'), tap(900, 'B'), tap(1400, 'B')], [true, false, false, true]],
  ['that second begins when it has come', [tap(0, 'A'), come(3000, 'C'), tap(3900, 'C'), tap(4400, 'C')], [true, false, true]],
  ['whoever goes on hammering has still read nothing, but is heard in the end',
    [tap(0, 'A'), come(100, 'B'), ...Array.from({ length: 6 }, (_, index) => tap(450 * (index + 1), 'B')), tap(3140, 'B')],
    [true, ...Array.from({ length: 6 }, () => false), true]],
  ['after a rest, a hand has seen what it taps, and may do so fast', [tap(0, 'A'), come(100, 'F'), tap(700, 'F'), tap(1150, 'F')], [true, false, true]],
  ['a tab can always be chosen', [tap(0, 'A'), tap(100, 'T')], [true, true]],
  ['what has moved there has come too, but was known', [tap(0, 'A E'), tap(450, 'E'), tap(900, 'E'), tap(1350, 'E')], [true, false, false, true]],
  ['another place is another question', [tap(0, 'AB'), tap(100, 'AC', 60)], [true, true]],
  ['one way out after another counts sooner', [tap(0, '<A'), tap(300, '>A'), tap(400, '>A')], [true, false, true]],
  ['a way out does not take back what the last tap has opened', [tap(0, 'A'), tap(900, '<'), tap(1400, '<')], [true, false, true]],
  ['whoever has scrolled or typed means what lies there', [tap(0, 'A'), scroll, tap(300, 'B'), type, tap(600, 'A')], [true, true, true]],
  ['a key counts long after a double tap, and at once', [tap(0, 'A'), tap(80, 'A'), key('B'), key('B')], [true, true, true, true]],
])('%s', async (_what, steps, counted) => {
  start += 10_000
  const answers = []
  for (const step of steps) answers.push(await step(start))
  expect(answers.filter((counts) => counts !== undefined)).toEqual(counted)
})
