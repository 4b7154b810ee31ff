import { usePage } from '@/core/navigation/page'
import { useNotifier, useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { ask } from '@/core/widgets/dialogs/ask'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { OnlyHeard } from '@/core/widgets/only_heard'
import { Tabs } from '@/core/widgets/tabs/tabs'
import type { CgTrainingCourseContentResponse } from '@/data/cg/training/cg_training_records'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import type { RouteArgs } from '@/presentation/routes'

import { cgTrainingLearnProvider, courseContentProvider, furthestTabOf } from './cg_training_learn_notifier'
import { CourseExam } from './course_exam'
import { CourseLesson } from './course_lesson'

/** A course is learnt here, from the first lesson that is open to the exam. */
export function CgTrainingLearnPage({ courseId }: RouteArgs<'cg_training_course_learn'>) {
  const course = useWatch(courseContentProvider, ({ data }) => data)
  if (course) return <Course courseId={courseId} course={course} />
  return <QVScaffold title="课程学习"><LoadedView of={courseContentProvider}>{() => null}</LoadedView></QVScaffold>
}

function Course({ courseId, course }: { courseId: number; course: CgTrainingCourseContentResponse }) {
  const page = usePage()
  const learning = useNotifier(cgTrainingLearnProvider)
  const { selectedTabIndex, watched, completed, examIsStart } = useWatch(cgTrainingLearnProvider)
  const { episodes } = course
  const examTab = episodes.length
  const furthest = furthestTabOf(course, completed)
  const selected = selectedTabIndex ?? furthest
  const lesson = episodes[selected]

  const select = async (index: number) => {
    if (index > furthest) {
      const text = index === examTab ? '完成所有课程后进行考试' : '完成当前课程后进入下一课程'
      await ask(page, { title: '请完成课程', text, yes: '知道了' })
    } else if (!examIsStart || await ask(page, {
      title: '退出考试', text: '确定要退出考试吗？当前答题进度将不保存。', yes: '确定', no: '取消',
    })) learning.selectTab(index)
  }
  const complete = () => {
    if (lesson) return learning.courseEpisodeComplete(lesson.episodeId, selected)
  }
  const tabs = [
    ...episodes.map((episode, index) => ({
      key: String(index),
      label: episode.episodeName || `回放${index + 1}`,
      content: <CourseLesson courseId={courseId} episode={episode} isPast={index < furthest} />,
    })),
    { key: String(examTab), label: '考试', content: <CourseExam /> },
  ].map(({ content, ...tab }, index) => ({
    ...tab, content: index === selected && <><OnlyHeard as="h2">{tab.label}</OnlyHeard>{content}</>,
  }))
  const isReady = selected === furthest && (!lesson?.videoUrl || watched.includes(lesson.episodeId))
  const next = selected === examTab - 1 ? '去考试' : '下一课'
  return (
    <QVScaffold
      title={course.name || '课程学习'}
      scrollable={false}
      foot={lesson && <BaseButton key={selected} wide enabled={isReady} onPressed={complete}>{selected < furthest ? '已完成' : next}</BaseButton>}
    >
      {examTab === 0
        ? <CourseExam />
        : <Tabs tabs={tabs} selected={String(selected)} onSelect={(key) => void select(Number(key))} />}
    </QVScaffold>
  )
}
