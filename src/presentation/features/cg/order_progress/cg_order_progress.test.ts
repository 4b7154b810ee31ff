import { expect, it, vi } from 'vitest'

import { ApiService } from '@/core/network/api_service'
import { AppException, TransportFailure } from '@/core/network/app_exception'
import { RequestWrapper } from '@/core/network/request_wrapper'
import { LocalStorageService } from '@/core/storage/local_storage_service'
import { CgOrderProgressRepository } from '@/data/cg/order_progress/cg_order_progress_repository'
import { OrderStatus } from '@/domain/order_status'
import { ServiceType } from '@/domain/service_type'
import { TaskCode } from '@/domain/task_code'
import { OrderInProgressNotifier } from '@/presentation/common/order/order_in_progress_provider'
import { OrderNewsNotifier } from '@/presentation/common/order/order_news'
import { OrderMemory } from '@/presentation/features/cg/common/order_memory'

import { CgOrderProgressNotifier, currentTaskOf } from './cg_order_progress_notifier'

const task = (taskId: number, taskStatus = '未完成') => ({ taskId, taskStatus })
const whole = (...tasks: ReturnType<typeof task>[]) => ({ tasks, isWhole: true })
const lost = () => Promise.reject(new TransportFailure('connectionError'))

/** A running order. `completeOrderTask` plays the server; `open` opens the order's page again, as after a restart. */
async function follow(completeOrderTask: () => Promise<string | null>, first = [task(4), task(20)], more: object = {}) {
  const getOrderTasks = vi.fn(async () => whole(...first))
  const sendNotification = vi.fn(async (_: { msgType: string }) => {})
  const running = new OrderInProgressNotifier()
  const memory = new OrderMemory(new LocalStorageService(), 'li', 7)
  const order = { orderStatus: OrderStatus.inProgress.id }
  const open = async () => {
    const visit = new CgOrderProgressNotifier({
      orderId: 7,
      orders: { getOrderDetail: async () => ({ ...order }) as never },
      progress: { startOrder: lost, getOrderTasks, completeOrderTask, getOrderServiceStatus: lost, getOvertimeFeeStatus: lost, ...more } as never,
      push: { sendNotification },
      running,
      news: new OrderNewsNotifier(),
      memory,
    })
    await visit.load()
    return visit
  }
  running.setOrderInProgress(7, '')
  const told = () => sendNotification.mock.calls.map(([{ msgType }]) => msgType)
  return { visit: await open(), open, order, getOrderTasks, told, running }
}

it.each([
  ['comes empty', { tasks: [], isWhole: true }],
  ['can only partly be read', { tasks: [task(4, '已完成')], isWhole: false }],
])('a task list that %s ends no visit, however often it is looked at', async (_, list) => {
  const { visit, getOrderTasks, told, running } = await follow(async () => 'refresh_task_list')
  getOrderTasks.mockResolvedValue(list)
  await visit.completeOrderTask(4)
  await visit.load()
  await visit.load()
  expect([running.state.orderId, told()]).toEqual([7, []])
})

it.each([
  [true, [{ task_id: 4, task_status: '已完成' }]],
  [false, [{ task_id: 4, task_status: '已完成' }, { task_id: 20, task_ranking: '2' }]],
  [false, {}],
])('a list of tasks is whole: %s with %j', async (isWhole, data) => {
  const rawRequest = async () => ({ statusCode: 200, statusMessage: 'OK', data: { code: 200, data } })
  const order = new CgOrderProgressRepository(new RequestWrapper(new ApiService({ rawRequest })), 'li', 7)
  expect(await order.getOrderTasks()).toMatchObject({ isWhole })
})

it.each([
  ['has new ones', async () => 'refresh_task_list'],
  ['refuses what was done before', () => Promise.reject(new AppException('该任务已完成'))],
])('the next task comes from the server, when it %s', async (_, completeOrderTask) => {
  const { visit, getOrderTasks } = await follow(completeOrderTask)
  getOrderTasks.mockResolvedValue(whole(task(4, '已完成'), task(5), task(20)))
  const seen = new Set<number | undefined>()
  visit.attach(({ data }) => seen.add(currentTaskOf(data!)?.taskId))
  await visit.completeOrderTask(4)
  await vi.waitFor(() => expect(currentTaskOf(visit.state.data!)?.taskId).toBe(5))
  expect(seen).not.toContain(20)
})

it('what was done before the phone ended the app is told once it is seen, in order', async () => {
  const way = TaskCode.sendUserHome.id
  const { open, order, getOrderTasks, told } = await follow(lost, [task(way), task(20)])
  order.orderStatus = OrderStatus.accepted.id
  const left = await open()
  await expect(left.startOrder()).rejects.toThrow()
  expect(told()).toEqual([])
  order.orderStatus = OrderStatus.inProgress.id
  const visit = await open()
  await left.load()
  expect(told()).toEqual(['cg_order_start'])
  await expect(visit.completeOrderTask(way)).rejects.toThrow()
  getOrderTasks.mockResolvedValue(whole(task(way, '已完成'), task(20)))
  const again = await open()
  expect(told()).toEqual(['cg_order_start', 'cg_arrived_back_home'])
  await expect(again.completeOrderTask(20)).rejects.toThrow()
  getOrderTasks.mockResolvedValue(whole(task(way, '已完成'), task(20, '已完成')))
  expect((await open()).state.data?.isJustFinished).toBe(true)
  expect(told()).toEqual(['cg_order_start', 'cg_arrived_back_home', 'cg_order_complete'])
})

it.each([
  ['has closed', false],
  ['is opened again', true],
])('the family hears once of an end that could not be read at first, also when the page %s', async (_, isOpenedAgain) => {
  vi.useFakeTimers()
  const { visit, open, order, getOrderTasks, told } = await follow(async () => null, [task(20)])
  getOrderTasks.mockImplementationOnce(lost).mockResolvedValue(whole(task(20, '已完成')))
  await visit.completeOrderTask(20)
  visit.dispose()
  order.orderStatus = OrderStatus.completed.id
  if (isOpenedAgain) expect((await open()).state.data?.isJustFinished).toBe(true)
  await vi.advanceTimersByTimeAsync(2000)
  vi.useRealTimers()
  expect(told()).toEqual(['cg_order_complete'])
})

it.each([
  ['fails', 'connectionError'],
  ['is given up with its page', 'cancelled'],
] as const)('the family hears of an end whose answer got lost, though the next look %s', async (_, kind) => {
  vi.useFakeTimers()
  const { visit, order, getOrderTasks, told } = await follow(lost, [task(20)])
  getOrderTasks.mockImplementationOnce(lost).mockRejectedValueOnce(new TransportFailure(kind)).mockResolvedValue(whole(task(20, '已完成')))
  await expect(visit.completeOrderTask(20)).rejects.toThrow()
  visit.dispose()
  order.orderStatus = OrderStatus.completed.id
  await vi.advanceTimersByTimeAsync(2000)
  vi.useRealTimers()
  expect(told()).toEqual(['cg_order_complete'])
})

it('while the order is being read on a line that hangs, a refused last task has it read no second time', async () => {
  vi.useFakeTimers()
  const { visit, getOrderTasks } = await follow(() => Promise.reject(new AppException('请先上传资料')), [task(20)])
  getOrderTasks.mockClear().mockReturnValue(new Promise(() => {}))
  const refused = expect(visit.completeOrderTask(20)).rejects.toThrow('请先上传资料')
  await vi.advanceTimersByTimeAsync(20_000)
  vi.useRealTimers()
  await refused
  expect(getOrderTasks).toHaveBeenCalledOnce()
})

it('a caregiver who has set out for a task that was listed late is still on the way when the page opens again', async () => {
  const { visit, open, getOrderTasks } = await follow(async () => 'refresh_task_list', [task(21)], { setOut: async () => {} })
  getOrderTasks.mockResolvedValue(whole(task(21, '已完成'), task(8)))
  await visit.completeOrderTask(21)
  await visit.setOut(8, { latitude: 1, longitude: 1 })
  expect((await open()).state.data?.onTheWayTaskId).toBe(8)
})

it.each([[7, 0], [8, 8]])('after an end that no message told of, order %i is known as running by %i', async (known, left) => {
  const { visit, order, running } = await follow(lost)
  running.setOrderInProgress(known, '')
  order.orderStatus = OrderStatus.cancelled.id
  await visit.load()
  expect(running.state.orderId).toBe(left)
})

it.each([
  ['accompanyMedical', true],
  ['homeVisitCheckup', false],
] as const)('an order that the server names %s has become an accompaniment: %s', async (name, isConverted) => {
  const { visit, order } = await follow(lost)
  Object.assign(order, { convertedService: { convertedServiceId: ServiceType[name].id } })
  expect(await visit.lookForConversion()).toBe(isConverted)
})

it.each([lost, async () => ({ requestId: null }) as never])('asks nobody for overtime again that the phone has yet to read of', async (before) => {
  const [getOvertimeFeeStatus, requestOvertimeFee] = [vi.fn(before), vi.fn()]
  const { visit } = await follow(async () => null, [task(23)], { getOvertimeFeeStatus, requestOvertimeFee })
  getOvertimeFeeStatus.mockResolvedValue({ requestId: 3 } as never)
  await visit.requestOvertimeFee()
  expect(requestOvertimeFee).not.toHaveBeenCalled()
  expect(visit.state.data?.overtimeFee).toEqual({ requestId: 3 })
})
