import { classNames } from '@/core/widgets/class_names'
import { NetworkImage } from '@/core/widgets/network_image'
import School from '~icons/material-symbols/school-outline-rounded'
import Star from '~icons/material-symbols/star-rounded'

import styles from './course_parts.module.css'

/** The picture of a course. `className` gives its size. */
export const CourseCover = ({ src, className }: { src: string | null; className?: string }) => (
  <span className={classNames(styles.cover, className)}><NetworkImage src={src} fallback={<School aria-hidden />} /></span>
)

/** How far a caregiver has got, in words and as a line. */
export const CourseProgress = ({ progress, digits = 0 }: { progress: number; digits?: number }) => (
  <label className={styles.progress}>
    已完成 {progress.toFixed(digits)}%
    <progress max={100} value={progress} />
  </label>
)

interface RatingProps {
  score: number | null
  /** How many people have rated the course. */
  amount: number | null
}

export function Rating({ score, amount }: RatingProps) {
  const text = Number.isInteger(score ?? 0) ? String(score ?? 0) : score!.toFixed(1)
  return <span className={styles.rating}><Star aria-label="评分" role="img" />{text} ({amount ?? 0})</span>
}
