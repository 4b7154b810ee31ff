import { usePage } from '@/core/navigation/page'
import { useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { keyed } from '@/core/widgets/keyed'
import { Spread } from '@/core/widgets/spread/spread'
import { Strip } from '@/core/widgets/strip/strip'
import type { CourseSummary } from '@/data/cg/training/cg_training_records'
import { cgHomeProvider } from '@/presentation/features/cg/common/cg_home_notifier'
import { CourseCover, Rating } from '@/presentation/features/cg/common/course_parts'
import { Card, CardRow, CardWarning, Head } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'

import { CourseList } from './course_list'
import styles from './training_cards.module.css'

interface Props {
  courses: readonly CourseSummary[]
}

/** How many courses of each group are shown. "查看全部" leads to the others. */
const SHOWN = 3

function useWays() {
  const page = usePage()
  return {
    openAll: () => void page.push(routes.cg_training_all_courses.at()),
    openMine: () => void page.push(routes.cg_my_course.at()),
    open: ({ id }: CourseSummary) => void page.push(routes.cg_training_course_detail.at({ courseId: id ?? 0 })),
  }
}

const All = ({ onPressed }: { onPressed: () => void }) => <TextButton onPressed={onPressed}>查看全部</TextButton>

/** Courses for the certification, or those after it. It says nothing of the certification until the server has told. */
export function TaskCourses({ courses }: Props) {
  const { openAll } = useWays()
  const isCertified = useWatch(cgHomeProvider, ({ data }) => data && data.onboardingStatus === true)
  return (
    <Card>
      <Head title="照护师认证课程">
        {isCertified ? <span className={styles.badge}>照护师已认证</span> : <All onPressed={openAll} />}
      </Head>
      {isCertified && (
        <>
          <p>恭喜！您已完成照护师认证课程，根据你的接单服务偏好，为你推荐以下课程</p>
          <Head title="服务课程"><All onPressed={openAll} /></Head>
        </>
      )}
      {courses.length > 0 && <Tiles courses={courses} />}
      {courses.length === 0 && !isCertified && (
        <>
          <p className={styles.done}>恭喜！您已完成照护师基础课程。</p>
          <p>继续完成任一服务课程即可完成照护师认证课程任务，完成服务课程后，可以开始对应的服务接单。</p>
        </>
      )}
      {isCertified === false && <CardWarning>未完成照护师认证将无法接收订单</CardWarning>}
    </Card>
  )
}

export function MyCourses({ courses }: Props) {
  const { openAll, openMine, open } = useWays()
  if (courses.length === 0) {
    return <Card title="我的课程" actions={<BaseButton onPressed={openAll}>选择课程</BaseButton>}>暂无课程</Card>
  }
  return (
    <Card>
      <Head title="我的课程"><All onPressed={openMine} /></Head>
      {shown(courses).map(([key, course]) => (
        <CardRow key={key} onTap={() => open(course)}>
          <Spread end={<span className={styles.note}>{course.progress ? `已完成${course.progress}%` : '未开始'}</span>}>
            {course.name}
          </Spread>
        </CardRow>
      ))}
    </Card>
  )
}

export function BasicCourses({ courses }: Props) {
  const { openAll } = useWays()
  return (
    <section>
      <Head title="基础课程"><All onPressed={openAll} /></Head>
      <Tiles courses={courses} />
    </section>
  )
}

export function ServiceCourses({ courses }: Props) {
  const { openAll } = useWays()
  return (
    <section>
      <Head title="服务课程"><All onPressed={openAll} /></Head>
      <CourseList courses={courses.slice(0, SHOWN).map((course) => ({ ...course, id: course.id ?? 0, name: course.name ?? '' }))} />
    </section>
  )
}

const shown = (courses: readonly CourseSummary[]) => keyed(courses.slice(0, SHOWN), ({ id }) => id)

function Tiles({ courses }: Props) {
  const { open } = useWays()
  return (
    <Strip>
      {shown(courses).map(([key, course]) => (
        <li key={key}>
          <button type="button" className={styles.tile} onClick={() => open(course)}>
            <CourseCover className={styles.cover} src={course.coverUrl} />
            <strong className={styles.name}>{course.name}</strong>
            <span className={styles.about}>{course.description}</span>
            <Rating score={course.score} amount={course.scoreAmount} />
          </button>
        </li>
      ))}
    </Strip>
  )
}
