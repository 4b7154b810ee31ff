import { type PointerEvent, type SyntheticEvent, useEffect, useEffectEvent, useId, useLayoutEffect, useRef } from 'react'

import styles from './wheel.module.css'

/** The height of an item, as in the style sheet. */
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

/** From here on only the wheel knows where it will rest. */
function turnFreely({ currentTarget }: SyntheticEvent<HTMLElement>): void {
  currentTarget.dataset.motion = 'free'
}

function turnByMouse({ pointerId, pointerType, buttons, movementY, currentTarget }: PointerEvent<HTMLElement>): void {
  if (pointerType !== 'mouse' || buttons !== 1 || !movementY) return
  currentTarget.setPointerCapture(pointerId)
  currentTarget.dataset.motion = 'held'
  currentTarget.scrollTop -= movementY
}

/** One of many, turned to the middle. The browser scrolls and draws it; nothing runs here while it turns. */
export function Wheel({ label, items, index, onChanged }: Props) {
  const id = useId()
  const box = useRef<HTMLDivElement>(null)

  const turnTo = (item: number, behavior: ScrollBehavior) => {
    box.current!.dataset.motion = behavior
    box.current!.scrollTo({ top: item * ITEM, behavior })
  }
  const choose = (wanted: number, behavior: ScrollBehavior = 'smooth') => {
    const next = Math.min(Math.max(wanted, 0), items.length - 1)
    turnTo(next, behavior)
    if (next !== index) onChanged(next)
  }
  const rest = () => {
    const { dataset: { motion }, scrollTop } = box.current!
    if (motion === 'free' || motion === 'held') choose(Math.round(scrollTop / ITEM), motion === 'held' ? 'instant' : 'smooth')
  }

  useLayoutEffect(() => {
    const wheel = box.current!
    wheel.scrollTo({ top: index * ITEM, behavior: wheel.dataset.motion === 'smooth' ? 'smooth' : 'instant' })
  }, [index])

  // Whoever goes on to something else, such as the button that confirms, means what they see.
  const restBefore = useEffectEvent(({ target }: Event) => {
    if (!box.current?.contains(target as Node)) rest()
  })
  useEffect(() => {
    const listener = (event: Event) => restBefore(event)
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
      aria-activedescendant={`${id}-${index}`}
      onPointerDown={turnFreely}
      onWheel={turnFreely}
      onPointerMove={turnByMouse}
      onLostPointerCapture={({ currentTarget }) => {
        if (currentTarget.dataset.motion === 'held') rest()
      }}
      onScrollEnd={({ currentTarget }) => {
        if (currentTarget.dataset.motion === 'free') rest()
        else if (currentTarget.dataset.motion !== 'held') turnTo(index, currentTarget.dataset.motion === 'smooth' ? 'smooth' : 'instant')
      }}
      onClick={({ target, currentTarget }) => {
        const position = [...currentTarget.children].findIndex((item) => item.contains(target as Node))
        if (position >= 0) choose(position)
      }}
      onKeyDown={(event) => {
        const step = keys[event.key]
        if (step === undefined) return
        event.preventDefault()
        choose(index + step)
      }}
    >
      {items.map((item, position) => (
        <div
          key={item}
          id={`${id}-${position}`}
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
