import { usePage } from '@/core/navigation/page'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { Card } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'

import { CourseCover, CourseProgress } from './course_parts'
import styles from './ongoing_course_card.module.css'

interface Props {
  /** 0 if the course can't be opened. */
  courseId: number
  name: string
  coverUrl: string | null
  /** In percent. With `null`, the card doesn't show it. */
  progress: number | null
}

/** The course that the caregiver is in the middle of. */
export function OngoingCourseCard({ courseId, name, coverUrl, progress }: Props) {
  const page = usePage()
  const ways = (
    <>
      <BaseOutlinedButton onPressed={() => void page.push(routes.cg_my_course.at())}>我的课程</BaseOutlinedButton>
      {courseId > 0 && (
        <BaseButton onPressed={() => void page.push(routes.cg_training_course_learn.at({ courseId }))}>继续课程</BaseButton>
      )}
    </>
  )
  return (
    <Card title="进行中课程" actions={ways}>
      <div className={styles.course}>
        <CourseCover className={styles.cover} src={coverUrl} />
        <h3 className={styles.name}>{name}</h3>
      </div>
      {progress !== null && <CourseProgress progress={progress} />}
    </Card>
  )
}
