import { useState } from 'react'

import { useLoad } from '@/core/navigation/page'
import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { useNotifier, useWatch } from '@/core/state/react'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { Chips } from '@/core/widgets/chips/chips'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Notice } from '@/core/widgets/notice/notice'
import { cgTrainingRepositoryProvider } from '@/data/cg/training/cg_training_repository'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import None from '~icons/material-symbols/search-off-rounded'

import styles from './cg_training_all_courses_page.module.css'
import { CourseList } from './course_list'

const everything = { value: 0, label: '全部' }

const categoriesProvider = notifierProvider((ref) => {
  const courses = ref.watch(cgTrainingRepositoryProvider)
  return new LoadNotifier(() => courses.getCourseCategory())
}, { autoDispose: true })

/** The courses of a category, by its id; 0 stands for all of them. */
const coursesProvider = notifierProvider.family((ref, category: number) => {
  const courses = ref.watch(cgTrainingRepositoryProvider)
  return new LoadNotifier(() => courses.getTrainingCourses(category))
}, { autoDispose: true })

/** The catalogue. */
export function CgTrainingAllCoursesPage() {
  const [chosen, choose] = useState(everything.value)
  const { data: categories, state } = useWatch(categoriesProvider)
  const reload = useLoad(useNotifier(categoriesProvider), (categories) => categories.load())
  const items = [everything, ...(categories ?? []).map(({ id, name }) => ({ value: id, label: name }))]
  return (
    <QVScaffold title="全部课程">
      <div className={styles.categories}>
        <Chips label="课程分类" items={items} isChosen={(id) => id === chosen} onTap={choose} />
        {state === 'error' && <TextButton onPressed={reload}>分类加载失败，点击重试</TextButton>}
      </div>
      <LoadedView key={chosen} of={coursesProvider(chosen)} empty={<Notice icon={None}>暂无课程</Notice>}>
        {(courses) => <CourseList courses={courses} />}
      </LoadedView>
    </QVScaffold>
  )
}
