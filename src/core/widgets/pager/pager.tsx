import { type MouseEvent, type ReactNode, useEffect, useRef } from 'react'

import { classNames } from '@/core/widgets/class_names'

import styles from './pager.module.css'

/** In px. A mouse that moved this far between press and release pulled the pages instead of clicking. */
const PULL = 24

const pageInView = ({ scrollLeft, clientWidth }: HTMLElement) => Math.round(scrollLeft / clientWidth)

interface Props {
  children: ReactNode
  /** The page in view. When it changes, the pager goes there. For that, every page has to be as wide as the pager. */
  page?: number
  /** Called with the page that the person has swiped to. */
  onPage?: (page: number) => void
  className?: string
}

/** Pages side by side. A finger swipes them, a mouse pulls them. */
export function Pager({ children, page, onPage, className }: Props) {
  const box = useRef<HTMLDivElement>(null)
  const pressedAt = useRef(0)
  /** Whether the pager is moving to `page` by itself: the person has not chosen the pages that it passes. */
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
    if ((event.nativeEvent as PointerEvent).pointerType !== 'mouse' || Math.abs(distance) < PULL) return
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
      onClickCapture={pull}
    >
      {children}
    </div>
  )
}
