import { expect, it, vi } from 'vitest'

import { TransportFailure } from '@/core/network/app_exception'
import { LocalStorageService } from '@/core/storage/local_storage_service'
import { OrderStatus } from '@/domain/order_status'
import { OrderInProgressNotifier } from '@/presentation/common/order/order_in_progress_provider'
import { OrderNewsNotifier } from '@/presentation/common/order/order_news'
import { OrderMemory } from '@/presentation/features/cg/common/order_memory'

import { CgOrderProgressNotifier } from './cg_order_progress_notifier'

it.each([
  ['is answered', async () => 'refresh_task_list', 'done'],
  ['never arrives', () => Promise.reject(new TransportFailure('connectionError')), 'failed'],
])('a task list that could not be read ends no visit: a step that %s', async (_, completeOrderTask, outcome) => {
  const getOrderTasks = vi.fn(async () => [4, 20].map((taskId) => ({ taskId, taskStatus: '未完成' })))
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
  getOrderTasks.mockResolvedValue([])
  expect(await visit.completeOrderTask(4).then(() => 'done', () => 'failed')).toBe(outcome)
  expect([running.state.orderId, sendNotification.mock.calls]).toEqual([7, []])
})
