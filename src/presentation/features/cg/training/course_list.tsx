import { keyed } from '@/core/widgets/keyed'
import type { TrainingCourseItem } from '@/data/cg/training/cg_training_records'

import styles from './course_list.module.css'
import { CourseRow } from './course_row'

export const CourseList = ({ courses }: { courses: readonly TrainingCourseItem[] }) => (
  <ul className={styles.list}>
    {keyed(courses, ({ id }) => id).map(([key, course]) => <li key={key}><CourseRow course={course} /></li>)}
  </ul>
)
