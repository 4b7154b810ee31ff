import { usePage, useUncovered } from '@/core/navigation/page'
import { useNotifier } from '@/core/state/react'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { keyed } from '@/core/widgets/keyed'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Notice } from '@/core/widgets/notice/notice'
import type { MyLevel } from '@/data/cg/profile/cg_user_records'
import { CgLevelStatus } from '@/domain/cg_level'
import { cgMyLevelProvider } from '@/presentation/features/cg/common/cg_mine_provider'
import { Card } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import Check from '~icons/material-symbols/check-circle-rounded'
import Premium from '~icons/material-symbols/workspace-premium-outline-rounded'

import styles from './cg_my_level_page.module.css'
import { LevelPicture } from './level_picture'

/** All levels, with how far the caregiver has come in each, and the way to the courses. */
export function CgMyLevelPage() {
  const levels = useNotifier(cgMyLevelProvider)
  useUncovered(() => levels.load()) // the caregiver may have passed an exam
  return (
    <QVScaffold title="我的等级">
      <LoadedView of={cgMyLevelProvider} empty={<Notice icon={Premium}>暂无等级</Notice>}>
        {(levels) => (
          <div className={styles.levels}>
            {keyed(levels, ({ levelId }) => levelId).map(([key, level]) => <CgMyLevelCard key={key} level={level} />)}
          </div>
        )}
      </LoadedView>
    </QVScaffold>
  )
}

function CgMyLevelCard({ level: { levelId, status, title } }: { level: MyLevel }) {
  const page = usePage()
  const openCourses = () => void page.push(routes.cg_my_course.at())
  const isClosed = !CgLevelStatus.values.some(({ id }) => id === status) || status === CgLevelStatus.notQualified.id
  return (
    <Card className={styles.card}>
      <LevelPicture level={levelId} isGrey={isClosed} />
      {status === CgLevelStatus.completed.id && <Check className={styles.done} role="img" aria-label="已完成" />}
      {status === CgLevelStatus.notStarted.id && <span className={styles.badge}>未开始</span>}
      {status === CgLevelStatus.inProgress.id && <span className={styles.badge}>进行中</span>}
      {title?.trim() && <h2 className={styles.title}>{title}</h2>}
      {status === CgLevelStatus.notStarted.id && <BaseOutlinedButton wide onPressed={openCourses}>开始学习</BaseOutlinedButton>}
      {status === CgLevelStatus.inProgress.id && <BaseButton wide onPressed={openCourses}>继续课程</BaseButton>}
      {isClosed && <BaseButton wide>暂未开放</BaseButton>}
    </Card>
  )
}
