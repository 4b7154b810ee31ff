import { type PointerEvent, type SyntheticEvent, useEffect, useEffectEvent, useId, useLayoutEffect, useRef } from 'react'

import styles from './wheel.module.css'

/** The height of an item in px, as in the style sheet. */
const ITEM = 50

const keys: Partial<Record<string, number>> = {
  ArrowUp: -1, ArrowDown: 1, PageUp: -5, PageDown: 5, Home: -Infinity, End: Infinity,
}

interface Props {
  /** What is chosen here, for those who can't see it from the items. */
  label: string
  items: readonly string[]
  index: number
  /** Called when the wheel has come to rest at another item. */
  onChanged: (index: number) => void
}

/** A finger or a mouse wheel has pushed the wheel. Until it rests, only the browser knows where it will. */
function pushed({ currentTarget: wheel }: SyntheticEvent<HTMLElement>): void {
  wheel.dataset.motion = 'free'
}

function followMouse({ pointerId, pointerType, buttons, movementY, currentTarget: wheel }: PointerEvent<HTMLElement>): void {
  if (pointerType !== 'mouse' || buttons !== 1 || !movementY) return
  wheel.setPointerCapture(pointerId)
  wheel.dataset.motion = 'held'
  wheel.scrollTop -= movementY
}

const itemAt = (wheel: HTMLElement) => Math.round(wheel.scrollTop / ITEM)

/** Chooses one of many items by turning it to the middle. The browser scrolls and draws; no script runs while it turns. */
export function Wheel({ label, items, index, onChanged }: Props) {
  const id = useId()
  // Ids are made from the position, not from the text: the browser holds on to the element that it last snapped to.
  const idOf = (position: number) => `${id}-${position}`
  const box = useRef<HTMLDivElement>(null)
  /** The index of the item where the wheel rests, or where this code is turning it to. */
  const aim = useRef(-1)

  const rest = (wheel: HTMLElement, item: number) => {
    delete wheel.dataset.motion
    aim.current = item
    if (item !== index) onChanged(item)
  }
  const turnTo = (wheel: HTMLElement, wanted: number) => {
    const item = Math.min(Math.max(wanted, 0), items.length - 1)
    wheel.scrollTo({ top: item * ITEM, behavior: 'smooth' })
    rest(wheel, item)
  }

  useLayoutEffect(() => {
    const wheel = box.current
    if (!wheel || aim.current === index) return
    aim.current = index
    // `held` turns snapping off for the jump: the wheel would go back to the item that was in the middle before.
    wheel.dataset.motion = 'held'
    wheel.scrollTo({ top: index * ITEM, behavior: 'instant' })
    delete wheel.dataset.motion
  }, [index])

  // A press elsewhere, such as on the button that confirms, chooses what a turning wheel shows at that moment.
  const leave = useEffectEvent(({ target }: Event) => {
    const wheel = box.current
    if (wheel?.dataset.motion === 'free' && !wheel.contains(target as Node)) turnTo(wheel, itemAt(wheel))
  })
  useEffect(() => {
    const listener = (event: Event) => leave(event)
    document.addEventListener('pointerdown', listener, true)
    return () => document.removeEventListener('pointerdown', listener, true)
  }, [])

  return (
    <div
      ref={box}
      className={styles.wheel}
      role="listbox"
      tabIndex={0}
      aria-label={label}
      aria-activedescendant={idOf(index)}
      onPointerCancel={pushed}
      onWheel={pushed}
      onPointerMove={followMouse}
      onLostPointerCapture={({ currentTarget: wheel }) => {
        if (wheel.dataset.motion !== 'held') return
        wheel.scrollTop = itemAt(wheel) * ITEM
        rest(wheel, itemAt(wheel))
      }}
      onScrollEnd={({ currentTarget: wheel }) => {
        if (wheel.dataset.motion !== 'held') rest(wheel, itemAt(wheel))
      }}
      onClick={({ target, currentTarget: wheel }) => {
        const position = [...wheel.children].findIndex((item) => item.contains(target as Node))
        if (position >= 0) turnTo(wheel, position)
      }}
      onKeyDown={(event) => {
        const step = keys[event.key]
        if (step === undefined) return
        event.preventDefault()
        turnTo(event.currentTarget, index + step)
      }}
    >
      {items.map((item, position) => (
        <div
          key={idOf(position)}
          id={idOf(position)}
          className={styles.item}
          role="option"
          aria-selected={position === index}
        >
          <span className={styles.text}>{item}</span>
        </div>
      ))}
    </div>
  )
}
