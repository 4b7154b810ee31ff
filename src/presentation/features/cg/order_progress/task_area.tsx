import { usePage } from '@/core/navigation/page'
import { useNotifier, useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { keyed } from '@/core/widgets/keyed'
import { QVHorizontalDivider } from '@/core/widgets/qv_horizontal_divider'
import { useComesIntoView } from '@/core/widgets/use_comes_into_view'
import { Line } from '@/presentation/common/order/order_lines'
import { Card } from '@/presentation/frame/card/card'
import ListIcon from '~icons/material-symbols/list-alt-outline-rounded'

import { AllTasksSheet } from './all_tasks_sheet'
import { cgOrderProgressProvider, currentTaskOf } from './cg_order_progress_notifier'
import { TALL_SHEET } from './client_card'
import styles from './task_area.module.css'
import { textOfTask } from './task_texts'
import { type TaskProps, TaskWork } from './task_work'

const twoDigits = (number: number) => String(number).padStart(2, '0')

/** The task that is due, with all that it needs. */
export function TaskArea({ data, onFee }: Omit<TaskProps, 'task'>) {
  const page = usePage()
  const progress = useNotifier(cgOrderProgressProvider)
  const state = useWatch(cgOrderProgressProvider, ({ state }) => state)
  const task = currentTaskOf(data)
  const name = useComesIntoView(task?.taskId)
  if (!task) {
    if (state === 'loading' || data.isJustFinished) return <Card><p>加载任务中...</p></Card>
    // After a failure, the page itself has a way to try again.
    const again = state === 'success' && <BaseButton onPressed={() => progress.load()}>重新加载</BaseButton>
    return <Card actions={again}><p>没有读取到任务</p></Card>
  }
  const openAll = () => void page.showSheet((sheet) =>
    <AllTasksSheet tasks={data.orderTaskList} current={task} onClose={() => sheet.close()} />, { heights: TALL_SHEET })
  return (
    <Card>
      <div className={styles.head}>
        <span className={styles.label}>任务卡</span>
        <span className={styles.count}>{twoDigits(task.taskRanking)}/{twoDigits(data.orderTaskList.length)}</span>
        <TextButton className={styles.all} onPressed={openAll}><ListIcon aria-hidden />所有任务</TextButton>
      </div>
      <QVHorizontalDivider isDashed className={styles.line} />
      <h2 ref={name} className={styles.name}>{task.taskName}</h2>
      {task.taskDescription && <p className={styles.about}>{task.taskDescription}</p>}
      <Task key={task.taskId} data={data} task={task} onFee={onFee} />
    </Card>
  )
}

/** What the caregiver has to know for a task, and to do. */
function Task(props: TaskProps) {
  const { title, content } = textOfTask(props.data, props.task.taskId)
  return (
    <>
      {title && <h3 className={styles.title}>{title}</h3>}
      {content && <Content text={content} />}
      <TaskWork {...props} />
    </>
  )
}

/** Facts such as "医院 : 鼓楼医院", or points to go through. */
const Content = ({ text }: { text: string }) => (
  <div className={styles.content}>
    {keyed(text.split('\n'), (line) => line).map(([key, line]) => {
      const [, label, value] = /^(.+?(?: : |：))(.+)$/.exec(line) ?? []
      return value ? <Line key={key} label={label}>{value}</Line> : <p key={key} className={styles.point}>{line}</p>
    })}
  </div>
)
