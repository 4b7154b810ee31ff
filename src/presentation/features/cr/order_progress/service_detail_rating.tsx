import { type KeyboardEvent, type PointerEvent, useId } from 'react'

import Half from '~icons/material-symbols/star-half-rounded'
import Empty from '~icons/material-symbols/star-outline-rounded'
import Full from '~icons/material-symbols/star-rounded'

import styles from './service_detail_rating.module.css'

const STARS = 5
const steps: Record<string, number> = { ArrowRight: 0.5, ArrowUp: 0.5, ArrowLeft: -0.5, ArrowDown: -0.5, Home: -STARS, End: STARS }

interface Props {
  label: string
  /** 0 until somebody has chosen, then half stars. */
  rating: number
  onChanged: (rating: number) => void
}

const within = (rating: number) => Math.min(STARS, Math.max(0.5, rating))

/** Stars that a finger fills by halves, by a tap or along the row. */
export function ServiceDetailRating({ label, rating, onChanged }: Props) {
  const id = useId()
  const follow = ({ clientX, currentTarget }: PointerEvent) => {
    const { left, width } = currentTarget.getBoundingClientRect()
    onChanged(within(Math.ceil((clientX - left) / width * STARS * 2) / 2))
  }
  const step = (event: KeyboardEvent) => {
    const change = steps[event.key]
    if (!change) return
    event.preventDefault()
    onChanged(within(rating + change))
  }
  return (
    <div>
      <h3 id={id} className={styles.label}>{label}</h3>
      <div
        className={styles.stars}
        role="slider"
        tabIndex={0}
        aria-labelledby={id}
        aria-valuemin={0}
        aria-valuemax={STARS}
        aria-valuenow={rating}
        aria-valuetext={rating ? `${rating}星` : '未评价'}
        onPointerDown={(event) => {
          event.currentTarget.setPointerCapture(event.pointerId)
          follow(event)
        }}
        onPointerMove={(event) => { if (event.currentTarget.hasPointerCapture(event.pointerId)) follow(event) }}
        onKeyDown={step}
      >
        {Array.from({ length: STARS }, (_, index) => {
          const Star = rating - index >= 1 ? Full : rating - index >= 0.5 ? Half : Empty
          return <Star key={index} className={Star === Empty ? styles.empty : undefined} aria-hidden />
        })}
      </div>
    </div>
  )
}
