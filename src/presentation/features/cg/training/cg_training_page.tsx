import { useEffect, useEffectEvent } from 'react'

import { usePage } from '@/core/navigation/page'
import { loadOrEmpty } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { useListen, useNotifier, useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import type { CgTrainingHomeResponse } from '@/data/cg/training/cg_training_records'
import { cgTrainingRepositoryProvider } from '@/data/cg/training/cg_training_repository'
import { CgLevelStatus } from '@/domain/cg_level'
import { cgHomeProvider } from '@/presentation/features/cg/common/cg_home_notifier'
import { cgMyLevelProvider } from '@/presentation/features/cg/common/cg_mine_provider'
import { OngoingCourseCard } from '@/presentation/features/cg/common/ongoing_course_card'
import { TabPage } from '@/presentation/frame/layout/tab_page'
import { trainingRefreshTriggerProvider } from '@/presentation/frame/shell/route_state_providers'
import { routes } from '@/presentation/routes'
import Search from '~icons/material-symbols/search-rounded'

import styles from './cg_training_page.module.css'
import { BasicCourses, MyCourses, ServiceCourses, TaskCourses } from './training_cards'

const cgTrainingProvider = notifierProvider((ref) => {
  const courses = ref.watch(cgTrainingRepositoryProvider)
  return loadOrEmpty(() => courses.getCgTrainingHome(), null)
})

/** Where a caregiver finds what to learn next. */
export function CgTrainingPage() {
  const page = usePage()
  const training = useNotifier(cgTrainingProvider)
  const levels = useNotifier(cgMyLevelProvider)
  const home = useNotifier(cgHomeProvider)
  const arrive = () => void page.load(() =>
    Promise.all([training.load(), levels.load(), home.load()]))
  const arrived = useEffectEvent(arrive)
  useListen(trainingRefreshTriggerProvider, arrive)
  useEffect(() => arrived(), [])

  const bar = (
    <header className={styles.bar}>
      <h1 className={styles.title}>课程</h1>
      <button type="button" className={styles.search} onClick={() => void page.push(routes.cg_training_search.at())}>
        <Search aria-hidden />查找课程
      </button>
      <BaseButton onPressed={() => void page.push(routes.cg_my_course.at())}>我的课程</BaseButton>
    </header>
  )
  return (
    <TabPage bar={bar} className={styles.content}>
      <LoadedView of={cgTrainingProvider} empty={<NoGroups />}>{(courses) => <Groups courses={courses} />}</LoadedView>
    </TabPage>
  )
}

function Groups({ courses }: { courses: CgTrainingHomeResponse }) {
  const { taskCourse, inProgressCourse: [current], myCourse, basicCourse, serviceCourse } = courses
  const hasNoLevel = useWatch(cgMyLevelProvider, ({ data }) => data !== null && data[0]?.status !== CgLevelStatus.completed.id)
  return (
    <>
      {(taskCourse.length > 0 || hasNoLevel) && <TaskCourses courses={taskCourse} />}
      {current?.name && (
        <OngoingCourseCard
          courseId={current.id ?? 0} name={current.name} coverUrl={current.coverUrl} progress={current.progress ?? 0}
        />
      )}
      <MyCourses courses={myCourse} />
      <BasicCourses courses={basicCourse} />
      <ServiceCourses courses={serviceCourse} />
    </>
  )
}

/** Shown when the server answers without any data. Then nothing is known of the certification either. */
const NoGroups = () => (
  <>
    <MyCourses courses={[]} />
    <BasicCourses courses={[]} />
    <ServiceCourses courses={[]} />
  </>
)
