import { usePage } from '@/core/navigation/page'
import type { TaskBean } from '@/data/cg/home/cg_home_records'
import { Card, CardRow } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'
import TaskIcon from '~icons/material-symbols/assignment-outline-rounded'
import Badge from '~icons/material-symbols/verified-outline-rounded'

import styles from './cg_task_card.module.css'
import { openTasksOf } from './open_tasks'

interface Props {
  task: TaskBean
  /** Leads to the courses. */
  onTraining: () => void
}

/** What is left to do before orders can be taken, with the way to each. */
export function CgTaskCard({ task, onTraining }: Props) {
  const page = usePage()
  const openProfile = () => void page.push(routes.cg_profile.at())
  const ways = new Map([['1', openProfile], ['2', onTraining], ['3', openProfile]])
  return (
    <Card>
      <h2 className={styles.title}><TaskIcon aria-hidden />{task.title}</h2>
      <p className={styles.about}>{task.desc}<Badge aria-hidden /></p>
      {openTasksOf(task).map(({ taskId, taskName }) => {
        const open = ways.get(taskId ?? '')
        const name = <span className={styles.name}>{taskName}</span>
        return open ? <CardRow key={taskId} onTap={open}>{name}</CardRow> : <p key={taskId} className={styles.other}>{name}</p>
      })}
    </Card>
  )
}
