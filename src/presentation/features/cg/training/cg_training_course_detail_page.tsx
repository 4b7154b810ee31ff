import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { settledOnce } from '@/core/network/settled'
import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { useScope, useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { ask } from '@/core/widgets/dialogs/ask'
import { keyed } from '@/core/widgets/keyed'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Strip } from '@/core/widgets/strip/strip'
import {
  type CgTrainingCourseDetailResponse, CourseStatus, EnrollmentStatus, type OtherCourseItem,
} from '@/data/cg/training/cg_training_records'
import { cgTrainingRepositoryProvider } from '@/data/cg/training/cg_training_repository'
import { CourseCover, Rating } from '@/presentation/features/cg/common/course_parts'
import { Card, Head } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { type RouteArgs, routes } from '@/presentation/routes'
import Calendar from '~icons/material-symbols/calendar-month-outline-rounded'
import Globe from '~icons/material-symbols/language'

import styles from './cg_training_course_detail_page.module.css'

type Args = RouteArgs<'cg_training_course_detail'>

const courseDetailProvider = notifierProvider((ref, { courseId }: Args) => {
  const courses = ref.watch(cgTrainingRepositoryProvider)
  return new LoadNotifier(() => courses.getCourseDetail(courseId))
}, { autoDispose: true })

/** What a course is about, with the way into it. */
export function CgTrainingCourseDetailPage({ courseId }: Args) {
  const course = useWatch(courseDetailProvider, ({ data }) => data)
  return (
    <QVScaffold title="课程详情" foot={course && <BottomAction courseId={courseId} course={course} />}>
      <LoadedView of={courseDetailProvider}>{(course) => <Course course={course} />}</LoadedView>
    </QVScaffold>
  )
}

const accessLabels = ['', '免费', '付费', '限时免费']

function Course({ course }: { course: CgTrainingCourseDetailResponse }) {
  const page = usePage()
  const open = ({ id }: OtherCourseItem) => page.replace(routes.cg_training_course_detail.at({ courseId: id }))
  return (
    <div className={styles.course}>
      <CourseCover className={styles.cover} src={course.coverUrl} />
      <Card className={styles.info}>
        <h2 className={styles.name}>{course.name}</h2>
        <p className={styles.facts}>
          <Rating score={course.score} amount={course.scoreAmount} />
          <strong>{accessLabels[course.accessType]}</strong>
        </p>
        <p>{course.introduction}</p>
        <p className={styles.fact}><Calendar aria-hidden />{course.scheduleTypeDesc}</p>
        <p className={styles.fact}><Globe aria-hidden />{course.deliveryModeDesc}</p>
      </Card>
      <Card title="关联服务">{course.relativeService || '暂无数据'}</Card>
      <section className={styles.others}>
        <Head title="其他课程" />
        {course.others.length > 0 && (
          <Strip>
            {keyed(course.others, ({ id }) => id).map(([key, other]) => (
              <li key={key}>
                <button type="button" className={styles.other} onClick={() => open(other)}>
                  <CourseCover className={styles.picture} src={other.coverUrl} />
                  <span className={styles.label}>{other.name}</span>
                </button>
              </li>
            ))}
          </Strip>
        )}
      </section>
    </div>
  )
}

const { notRegistered, registered } = EnrollmentStatus

/** The button for the next step, which depends on how far the caregiver has come with the course. */
function BottomAction({ courseId, course }: { courseId: number; course: CgTrainingCourseDetailResponse }) {
  const page = usePage()
  const scope = useScope()
  const [isRegistered, setRegistered] = useState(false)
  const learn = () => page.replace(routes.cg_training_course_learn.at({ courseId }))
  const register = async () => {
    const courses = scope.read(cgTrainingRepositoryProvider)
    const isDone = async () => (await courses.getCourseDetail(courseId)).enrollmentStatus !== notRegistered
    await settledOnce(() => courses.courseRegister(courseId), isDone)
    setRegistered(true)
    if (await ask(page, { title: '注册成功', text: '点击按钮开始学习', yes: '开始课程' }, { outside: false })) learn()
  }

  const { enrollmentStatus, courseStatus } = course
  if (enrollmentStatus === notRegistered && !isRegistered) {
    return <Way label="注册课程" note="注册课程后即可开始学习" onPressed={register} />
  }
  if (enrollmentStatus === notRegistered || (enrollmentStatus === registered && courseStatus === CourseStatus.notStarted)) {
    return <Way label="开始学习" note="已注册" onPressed={learn} />
  }
  if (enrollmentStatus !== registered) return null
  if (courseStatus === CourseStatus.inProgress) return <Way label="继续课程" note="已注册" onPressed={learn} />
  if (courseStatus !== CourseStatus.completed) return null
  return <Way label="我的课程" note="已完成" onPressed={() => page.replace(routes.cg_my_course.at())} />
}

const Way = ({ label, note, onPressed }: { label: string; note: string; onPressed: () => unknown }) => (
  <>
    <BaseButton wide onPressed={onPressed}>{label}</BaseButton>
    <p className={styles.state}>{note}</p>
  </>
)
