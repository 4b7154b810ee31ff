import { usePage } from '@/core/navigation/page'
import type { TrainingCourseItem } from '@/data/cg/training/cg_training_records'
import { CourseCover, Rating } from '@/presentation/features/cg/common/course_parts'
import { TapCard } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'

import styles from './course_row.module.css'

/** A course in a list, with the way to all that is known of it. */
export function CourseRow({ course }: { course: TrainingCourseItem }) {
  const page = usePage()
  const { id, name, description, score, scoreAmount, coverUrl } = course
  return (
    <TapCard className={styles.row} onTap={() => void page.push(routes.cg_training_course_detail.at({ courseId: id }))}>
      <span className={styles.words}>
        <strong className={styles.name}>{name}</strong>
        <span className={styles.about}>{description}</span>
        <Rating score={score} amount={scoreAmount} />
      </span>
      <CourseCover className={styles.cover} src={coverUrl} />
    </TapCard>
  )
}
