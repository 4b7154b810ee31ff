import { expect, it, vi } from 'vitest'

import { AppException, TransportFailure } from '@/core/network/app_exception'
import { LocalStorageService } from '@/core/storage/local_storage_service'
import { OrderStatus } from '@/domain/order_status'
import { OrderInProgressNotifier } from '@/presentation/common/order/order_in_progress_provider'
import { OrderNewsNotifier } from '@/presentation/common/order/order_news'
import { OrderMemory } from '@/presentation/features/cg/common/order_memory'

import { CgOrderProgressNotifier, currentTaskOf } from './cg_order_progress_notifier'

const open = (taskId: number) => ({ taskId, taskStatus: '未完成' })

/** A running order with two tasks, whose server answers a completion so. */
async function follow(completeOrderTask: () => Promise<string | null>) {
  const getOrderTasks = vi.fn(async () => [4, 20].map(open))
  const sendNotification = vi.fn(async () => true)
  const running = new OrderInProgressNotifier()
  const visit = new CgOrderProgressNotifier({
    orderId: 7,
    orders: { getOrderDetail: async () => ({ orderStatus: OrderStatus.inProgress.id }) as never },
    progress: { getOrderTasks, completeOrderTask, getOrderServiceStatus: async () => null, getOvertimeFeeStatus: async () => null } as never,
    push: { sendNotification },
    running,
    news: new OrderNewsNotifier(),
    memory: new OrderMemory(new LocalStorageService(), 'li', 7),
  })
  running.setOrderInProgress(7, '')
  await visit.load()
  return { visit, getOrderTasks, sendNotification, running }
}

it.each([
  ['is answered', async () => 'refresh_task_list', 'done'],
  ['never arrives', () => Promise.reject(new TransportFailure('connectionError')), 'failed'],
])('a task list that could not be read ends no visit: a step that %s', async (_, completeOrderTask, outcome) => {
  const { visit, getOrderTasks, sendNotification, running } = await follow(completeOrderTask)
  getOrderTasks.mockResolvedValue([])
  expect(await visit.completeOrderTask(4).then(() => 'done', () => 'failed')).toBe(outcome)
  expect([running.state.orderId, sendNotification.mock.calls]).toEqual([7, []])
})

it.each([
  ['has new ones', async () => 'refresh_task_list'],
  ['refuses what was done before', () => Promise.reject(new AppException('该任务已完成'))],
])('the next task comes from the server, when it %s', async (_, completeOrderTask) => {
  const { visit, getOrderTasks } = await follow(completeOrderTask)
  getOrderTasks.mockResolvedValue([{ taskId: 4, taskStatus: '已完成' }, open(5), open(20)])
  const seen = new Set<number | undefined>()
  visit.attach(({ data }) => seen.add(currentTaskOf(data!)?.taskId))
  await visit.completeOrderTask(4)
  expect([...seen]).toEqual([4, 5])
})
