import { usePage } from '@/core/navigation/page'
import { NetworkImage } from '@/core/widgets/network_image'
import { Strip } from '@/core/widgets/strip/strip'
import type { RecommendedCourse } from '@/data/cg/home/cg_home_records'
import { routes } from '@/presentation/routes'

import styles from './cg_course_cards.module.css'

/** Pictures that lead to their courses. */
export function CgRecommendCourses({ courses }: { courses: readonly RecommendedCourse[] }) {
  const page = usePage()
  return (
    <section>
      <h2 className={styles.title}>课程</h2>
      <Strip>
        {courses.map(({ courseId, courseImgUrl }, index) => (
          <li key={courseId}>
            <button
              type="button"
              className={styles.picture}
              aria-label={`推荐课程${index + 1}`}
              onClick={() => void page.push(routes.cg_training_course_detail.at({ courseId }))}
            >
              <NetworkImage src={courseImgUrl} />
            </button>
          </li>
        ))}
      </Strip>
    </section>
  )
}
