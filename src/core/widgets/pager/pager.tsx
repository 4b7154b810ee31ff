import { type MouseEvent, type ReactNode, useEffect, useRef } from 'react'

import { classNames } from '@/core/widgets/class_names'

import styles from './pager.module.css'

/** A mouse that moved this far between press and release pulled the pages instead of clicking. */
const PULL = 24

const pageInView = ({ scrollLeft, clientWidth }: HTMLElement) => Math.round(scrollLeft / clientWidth)

interface Props {
  children: ReactNode
  /** The page in view. When it changes, the pager goes there; its pages are then as wide as itself. */
  page?: number
  /** Hears which page a person swiped to. */
  onPage?: (page: number) => void
  className?: string
}

/** Pages side by side. A finger swipes them, a mouse pulls them. */
export function Pager({ children, page, onPage, className }: Props) {
  const box = useRef<HTMLDivElement>(null)
  const pressedAt = useRef(0)
  /** On the way to `page`, past others that nobody chose. */
  const isLed = useRef(false)

  useEffect(() => {
    const pager = box.current!
    if (page === undefined || pageInView(pager) === page) return
    isLed.current = true
    pager.scrollTo({ left: page * pager.clientWidth })
  }, [page])

  const follow = () => {
    if (!isLed.current) onPage?.(pageInView(box.current!))
  }
  const arrive = () => {
    isLed.current = false
    follow()
  }
  const pull = (event: MouseEvent) => {
    const distance = event.clientX - pressedAt.current
    if (event.detail === 0 || Math.abs(distance) < PULL) return // a key, or a click
    event.stopPropagation()
    box.current!.scrollBy({ left: -Math.sign(distance) * box.current!.clientWidth })
  }
  return (
    <div
      ref={box}
      className={classNames(styles.pager, className)}
      onScroll={follow}
      onScrollEnd={arrive}
      onPointerDown={({ clientX }) => { pressedAt.current = clientX }}
      onDragStart={(event) => event.preventDefault()}
      onClickCapture={pull}
    >
      {children}
    </div>
  )
}
