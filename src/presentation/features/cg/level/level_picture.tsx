import { classNames } from '@/core/widgets/class_names'

import styles from './level_picture.module.css'

const steps = [1, 2, 3, 4]
const STAR = 'm0-13 3.8 8.2 9 1-6.7 6 1.9 8.8L0 6.6l-8 4.4 1.9-8.8-6.7-6 9-1z'

/** Stairs, with a medal on the step of this level. The medal of the highest level has a star in place of the number. */
export function LevelPicture({ level, isGrey }: { level: number | null; isGrey: boolean }) {
  const known = steps.find((step) => step === level)
  const reached = known ?? 1
  return (
    <svg className={classNames(styles.picture, (isGrey || !known) && styles.grey)} viewBox="0 0 328 160" aria-hidden>
      <rect className={styles.sky} width="328" height="160" />
      {steps.map((step) => (
        <rect
          key={step}
          className={step <= reached ? styles.reached : styles.ahead}
          x={step * 60 - 16} y={148 - step * 21} width="56" height={step * 21} rx="6"
        />
      ))}
      <g transform={`translate(${reached * 60 + 12} ${122 - reached * 21})`}>
        <path className={styles.ribbon} d="m-12 8-3 20 8-5 7 5 7-5 8 5-3-20z" />
        <circle className={styles.medal} r="21" />
        {reached === 4 ? <path className={styles.sign} d={STAR} /> : <text className={styles.sign} y="9">{reached}</text>}
      </g>
    </svg>
  )
}
