import { type PointerEvent, useId } from 'react'

import Half from '~icons/material-symbols/star-half-rounded'
import Empty from '~icons/material-symbols/star-outline-rounded'
import Full from '~icons/material-symbols/star-rounded'

import styles from './service_detail_rating.module.css'

const STARS = 5

interface Props {
  label: string
  /** From 0.5 to 5 stars, in halves; 0 until the person has rated. */
  rating: number
  onChanged: (rating: number) => void
}

const within = (rating: number) => Math.min(STARS, Math.max(0.5, rating))

/** A rating in half stars. People tap a star, or move a finger along the row. */
export function ServiceDetailRating({ label, rating, onChanged }: Props) {
  const id = useId()
  const follow = ({ clientX, currentTarget }: PointerEvent) => {
    const { left, width } = currentTarget.getBoundingClientRect()
    onChanged(within(Math.ceil((clientX - left) / width * STARS * 2) / 2))
  }
  return (
    <div>
      <h3 id={id} className={styles.label}>{label}</h3>
      <div
        className={styles.stars}
        onPointerDown={(event) => {
          event.currentTarget.setPointerCapture(event.pointerId)
          follow(event)
        }}
        onPointerMove={(event) => { if (event.currentTarget.hasPointerCapture(event.pointerId)) follow(event) }}
      >
        {/* For people with a keyboard or a screen reader, who can't use the stars themselves. */}
        <input
          type="range"
          aria-labelledby={id}
          aria-valuetext={rating ? `${rating}星` : '未评价'}
          max={STARS}
          step={0.5}
          value={rating}
          onChange={({ target }) => onChanged(within(target.valueAsNumber))}
        />
        {Array.from({ length: STARS }, (_, index) => {
          const Star = rating - index >= 1 ? Full : rating - index >= 0.5 ? Half : Empty
          return <Star key={index} className={Star === Empty ? styles.empty : undefined} aria-hidden />
        })}
      </div>
    </div>
  )
}
