import { classNames } from '@/core/widgets/class_names'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import type { CgOrderTask } from '@/data/cg/order_progress/cg_order_progress_records'
import Done from '~icons/material-symbols/check-rounded'
import Current from '~icons/material-symbols/more-horiz'
import TaskIcon from '~icons/material-symbols/task-alt-rounded'

import styles from './all_tasks_sheet.module.css'

interface Props {
  tasks: readonly CgOrderTask[]
  current: CgOrderTask
  onClose: () => void
}

/** What is done, what is due and what is still to come. */
export const AllTasksSheet = ({ tasks, current, onClose }: Props) => (
  <SheetSurface title="所有任务" icon={<TaskIcon aria-hidden />} onClose={onClose}>
    <ol className={styles.tasks}>
      {tasks.map((task) => {
        const isDone = task.taskRanking < current.taskRanking
        const isCurrent = task.taskRanking === current.taskRanking
        return (
          <li
            key={task.taskRanking}
            className={classNames(styles.task, isDone && styles.done, isCurrent && styles.current)}
            aria-current={isCurrent ? 'step' : undefined}
          >
            <span className={styles.mark}>{isCurrent ? <Current aria-hidden /> : isDone && <Done aria-label="已完成" />}</span>
            <span>
              {task.taskName}
              {isCurrent && <small className={styles.note}>任务进行中</small>}
            </span>
          </li>
        )
      })}
    </ol>
    <p className={styles.count}>共{tasks.length}项，已完成{Math.max(0, current.taskRanking - 1)}项</p>
  </SheetSurface>
)
