import { useEffect, useEffectEvent, useState } from 'react'

import { usePage, useSeenAgain } from '@/core/navigation/page'
import { PagedList } from '@/core/state/paged_list'
import { notifierProvider } from '@/core/state/provider'
import { useNotifier } from '@/core/state/react'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { Notice } from '@/core/widgets/notice/notice'
import { PagedListView } from '@/core/widgets/paged_list/paged_list_view'
import { Tabs } from '@/core/widgets/tabs/tabs'
import { type Courses, CourseStatus } from '@/data/cg/training/cg_training_records'
import { cgTrainingRepositoryProvider } from '@/data/cg/training/cg_training_repository'
import { CourseCover, CourseProgress } from '@/presentation/features/cg/common/course_parts'
import { Card } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import Done from '~icons/material-symbols/check-circle-rounded'
import School from '~icons/material-symbols/school-outline-rounded'

import styles from './cg_my_course_page.module.css'
import { ReminderBanner } from './reminder_banner'

const { notStarted, inProgress, completed } = CourseStatus

const tabs = [
  { status: 0, label: '全部' }, { status: inProgress, label: '进行中' },
  { status: notStarted, label: '未开始' }, { status: completed, label: '已完成' },
]

/** The caregiver's courses with this status; 0 stands for all of them. */
const myCoursesProvider = notifierProvider.family((ref, status: number) => {
  const courses = ref.watch(cgTrainingRepositoryProvider)
  return new PagedList({ load: (page) => courses.getMyCourses(status, page), keyOf: ({ id }) => id, filter: null })
}, { autoDispose: true })

/** Everything that a caregiver has registered for. */
export function CgMyCoursePage() {
  const [selected, select] = useState('0')
  return (
    <QVScaffold title="我的课程" scrollable={false}>
      <Tabs
        note={<ReminderBanner />}
        tabs={tabs.map(({ status, label }) => {
          const key = String(status)
          return { key, label, content: <CourseList status={status} isShown={key === selected} /> }
        })}
        selected={selected}
        onSelect={select}
      />
    </QVScaffold>
  )
}

function CourseList({ status, isShown }: { status: number; isShown: boolean }) {
  const page = usePage()
  const list = useNotifier(myCoursesProvider(status))
  const reread = () => void page.load(() => list.reread())
  const arrive = useEffectEvent(reread)
  useEffect(() => {
    if (isShown) arrive()
  }, [isShown])
  useSeenAgain(async () => isShown && list.reread())
  return (
    <PagedListView list={myCoursesProvider(status)} empty={<Notice icon={School}>暂无课程</Notice>}>
      {(course) => <MyCourse course={course} />}
    </PagedListView>
  )
}

const words: Record<number, { heading: string; way: string }> = {
  [notStarted]: { heading: '未开始', way: '开始课程' },
  [inProgress]: { heading: '进行中课程', way: '继续课程' },
  [completed]: { heading: '已完成', way: '查看课程' },
}

function MyCourse({ course }: { course: Courses }) {
  const page = usePage()
  const { id, name, description, progress, coverUrl, courseStatus } = course
  const { heading, way = '查看课程' } = words[courseStatus ?? 0] ?? {}
  const learn = () => void page.push(routes.cg_training_course_learn.at({ courseId: id ?? 0 }))
  return (
    <Card>
      <p className={styles.state} data-begun={courseStatus !== notStarted || undefined}>
        {heading}{courseStatus === completed && <Done aria-hidden />}
      </p>
      <div className={styles.course}>
        <CourseCover className={styles.cover} src={coverUrl} />
        <div className={styles.words}>
          <h2 className={styles.name}>{name}</h2>
          <p className={styles.about}>{description}</p>
        </div>
      </div>
      {!!progress && <CourseProgress progress={progress} digits={1} />}
      {!!id && <BaseOutlinedButton wide className={styles.way} onPressed={learn}>{way}</BaseOutlinedButton>}
    </Card>
  )
}
