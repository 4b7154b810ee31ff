import { usePage } from '@/core/navigation/page'
import { useListen, useNotifier, useWatch } from '@/core/state/react'
import type { CgMainHomeResponse } from '@/data/cg/home/cg_home_records'
import { HomeFrame } from '@/presentation/common/home/home_frame'
import { HomeWallet } from '@/presentation/common/home/home_wallet'
import { cgHomePushProvider } from '@/presentation/common/order/push_message_providers'
import { cgHomeProvider } from '@/presentation/features/cg/common/cg_home_notifier'
import { cgMineProvider } from '@/presentation/features/cg/common/cg_mine_provider'
import { CgTaskCard } from '@/presentation/features/cg/common/cg_task_card'
import { OngoingCourseCard } from '@/presentation/features/cg/common/ongoing_course_card'
import { openTasksOf } from '@/presentation/features/cg/common/open_tasks'
import { routes } from '@/presentation/routes'

import { CgRecommendCourses } from './cg_course_cards'
import { CgOrderCard } from './cg_order_card'

/** The home page of a caregiver: first the tasks that are left, then orders, courses and money. */
export function CgHomePage() {
  const page = usePage()
  const home = useNotifier(cgHomeProvider)
  const mine = useNotifier(cgMineProvider)
  const record = useWatch(cgHomeProvider)
  const person = useWatch(cgMineProvider, ({ data }) => data)

  const load = (how?: { toast: boolean }) => Promise.all([home.load(how), home.checkOrderProgress(), mine.load(how)])
  useListen(cgHomePushProvider, (message) => {
    if (!message) return
    home.handlePushMessage(message)
    void load()
  })
  return (
    <HomeFrame
      tab="cg_home"
      home={record}
      onArrive={load}
      onRetry={() => void home.load()}
      person={person}
      nobody="照护师"
      onMessages={() => void page.push(routes.cg_notification_message.at())}
    >
      {record.data && <Cards home={record.data} />}
    </HomeFrame>
  )
}

function Cards({ home }: { home: CgMainHomeResponse }) {
  const page = usePage()
  const { task, onboardingStatus, ongingCourse, recommendCourses, myWallet } = home
  /** A course without a readable id has 0, and can't be opened. */
  const courses = recommendCourses?.filter(({ courseId }) => courseId > 0) ?? []
  return (
    <>
      {task && openTasksOf(task).length > 0 && (
        <CgTaskCard task={task} onTraining={() => page.go(routes.cg_training.at())} />
      )}
      <CgOrderCard home={home} />
      {onboardingStatus && ongingCourse && (
        <OngoingCourseCard
          courseId={ongingCourse.courseId}
          name={ongingCourse.title}
          coverUrl={ongingCourse.imgUrl}
          progress={ongingCourse.completenessScore || null}
        />
      )}
      {courses.length > 0 && <CgRecommendCourses courses={courses} />}
      <HomeWallet
        wallet={myWallet?.isBind ? myWallet : null}
        missing="未绑定提现方式"
        consequence="添加提现方式即可从余额提现订单完成获取的薪酬，无提现方式将无法提现，请立即绑定"
        onBills={() => void page.push(routes.cg_my_bill_record.at())}
        onWallet={() => void page.push(routes.cg_my_wallet.at())}
      />
    </>
  )
}
