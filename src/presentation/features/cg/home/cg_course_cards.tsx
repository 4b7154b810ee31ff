import { usePage } from '@/core/navigation/page'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { NetworkImage } from '@/core/widgets/network_image'
import type { OngoingCourse, RecommendedCourse } from '@/data/cg/home/cg_home_records'
import { Card } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'
import School from '~icons/material-symbols/school-outline-rounded'

import styles from './cg_course_cards.module.css'

/** The course that the caregiver is in the middle of. */
export function CgOngoingCourse({ course }: { course: OngoingCourse }) {
  const page = usePage()
  const { title, imgUrl, courseId, completenessScore } = course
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
        <span className={styles.thumbnail}><NetworkImage src={imgUrl} fallback={<School aria-hidden />} /></span>
        <h3 className={styles.name}>{title}</h3>
      </div>
      {completenessScore > 0 && (
        <label className={styles.done}>
          已完成 {Math.round(completenessScore)}%
          <progress max={100} value={completenessScore} />
        </label>
      )}
    </Card>
  )
}

/** Pictures that lead to their courses. */
export function CgRecommendCourses({ courses }: { courses: readonly RecommendedCourse[] }) {
  const page = usePage()
  return (
    <section>
      <h2 className={styles.title}>课程</h2>
      <div className={styles.strip}>
        {courses.map(({ courseId, courseImgUrl }, index) => (
          <button
            key={courseId}
            type="button"
            className={styles.picture}
            aria-label={`推荐课程${index + 1}`}
            onClick={() => void page.push(routes.cg_training_course_detail.at({ courseId }))}
          >
            <NetworkImage src={courseImgUrl} />
          </button>
        ))}
      </div>
    </section>
  )
}
