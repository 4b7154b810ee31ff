import { allOf } from '@/core/network/all_of'
import { AppException } from '@/core/network/app_exception'
import { look } from '@/core/network/look'
import { sendOnce, settledOnce } from '@/core/network/settled'
import { notifierProvider } from '@/core/state/provider'
import type { CgOrderDetailResponse } from '@/data/cg/order/cg_order_detail_records'
import { type CgOrderRepository, cgOrderRepositoryProvider } from '@/data/cg/order/cg_order_repository'
import type {
  CgOrderServiceStatusResponse, CgOrderTask, CgOvertimeFeeResponse, CgWorkReport,
} from '@/data/cg/order_progress/cg_order_progress_records'
import {
  type CgOrderProgressRepository, cgOrderProgressRepositoryProvider,
} from '@/data/cg/order_progress/cg_order_progress_repository'
import { pushNotifierProvider } from '@/data/share/push/push_notifier'
import type { PushMessage } from '@/data/share/push/push_records'
import { isOver, OrderCompleteType, OrderStatus } from '@/domain/order_status'
import { PushMessageType } from '@/domain/push_message_type'
import { ServiceType } from '@/domain/service_type'
import { TaskCode } from '@/domain/task_code'
import { isCareInHospital } from '@/presentation/common/order/care_place'
import { orderInProgressProvider } from '@/presentation/common/order/order_in_progress_provider'
import { type OrderNewsNotifier, orderNewsProvider } from '@/presentation/common/order/order_news'
import { effectOf } from '@/presentation/common/order/push_effects'
import { RunningOrderNotifier, type RunningOrderParts } from '@/presentation/common/order/running_order_notifier'
import { type OrderMemory, orderMemoryProvider } from '@/presentation/features/cg/common/order_memory'
import type { RouteArgs } from '@/presentation/routes'

export interface CgOrderProgress {
  readonly orderDetail: CgOrderDetailResponse
  readonly orderTaskList: readonly CgOrderTask[]
  /** The task for which the caregiver is travelling. */
  readonly onTheWayTaskId: number | null
  /** How much of the booked time is left or exceeded. `null` while the server hasn't told. */
  readonly serviceStatus: CgOrderServiceStatusResponse | null
  readonly overtimeFee: CgOvertimeFeeResponse | null
  /** The last task has just been completed, and the page has to say so. */
  readonly isJustFinished: boolean
}

export interface Trip {
  /** As the server counts them: to the person's home, to the hospital, back home. */
  readonly typeId: 1 | 2 | 3
  readonly setOut: PushMessageType
  readonly arrived: PushMessageType
}

/** The ways that a caregiver goes, by the id of the task, with the push messages that the care receiver gets. */
const trips = new Map<number, Trip>([
  [TaskCode.goToUserAddress.id, { typeId: 1, setOut: PushMessageType.cgSetOutHome, arrived: PushMessageType.cgArrivedHome }],
  [TaskCode.goToHospital.id, { typeId: 2, setOut: PushMessageType.cgSetOutHospital, arrived: PushMessageType.cgArrivedHospital }],
  [TaskCode.sendUserHome.id, { typeId: 3, setOut: PushMessageType.cgSetOutBackHome, arrived: PushMessageType.cgArrivedBackHome }],
])

/** The task whose way the caregiver goes. For care in a hospital, the task to go to the home leads to the hospital. */
export const wayOf = (taskId: number, order: CgOrderDetailResponse | undefined): number =>
  taskId === TaskCode.goToUserAddress.id && order && isCareInHospital(order) ? TaskCode.goToHospital.id : taskId

const OPEN = ['未完成', '进行中']
const isOpen = ({ taskStatus }: CgOrderTask) => OPEN.includes(taskStatus)

/** The first task that isn't done. */
export const currentTaskOf = ({ orderTaskList }: Pick<CgOrderProgress, 'orderTaskList'>) => orderTaskList.find(isOpen)

const idle: readonly number[] = [OrderStatus.pendingAcceptance.id, OrderStatus.accepted.id, OrderStatus.pendingPayment.id]

export const isInProgress = ({ orderDetail: { orderStatus } }: Pick<CgOrderProgress, 'orderDetail'>) =>
  !isOver(orderStatus) && !idle.includes(orderStatus)

/** The order was ended before its tasks were done. */
export const hasEndedEarly = (data: CgOrderProgress) =>
  data.orderDetail.orderStatus === OrderStatus.completed.id && currentTaskOf(data) !== undefined

/**
 * The last answer about the booked time. It is dropped when the task to check the time becomes due: only a later answer
 * tells what the overtime costs.
 */
function lastServiceStatus(before: CgOrderProgress | null, orderTaskList: readonly CgOrderTask[]) {
  const isChecked = (list: readonly CgOrderTask[]) => currentTaskOf({ orderTaskList: list })?.taskId === TaskCode.checkServiceTime.id
  return before && (isChecked(before.orderTaskList) || !isChecked(orderTaskList)) ? before.serviceStatus : null
}

interface Parts extends RunningOrderParts {
  orders: Pick<CgOrderRepository, 'getOrderDetail'>
  progress: CgOrderProgressRepository
  news: OrderNewsNotifier
  memory: OrderMemory
}

/** One order that a caregiver carries out. */
export class CgOrderProgressNotifier extends RunningOrderNotifier<CgOrderProgress> {
  readonly #parts: Parts

  constructor(parts: Parts) {
    const { orders, progress, memory, orderId } = parts
    super(parts, async () => {
      const [orderDetail, { tasks: orderTaskList, isWhole }, known] = await allOf([
        orders.getOrderDetail(orderId), progress.getOrderTasks(), memory.read(),
      ])
      const before = this.state.data
      const isFinished = isWhole && orderTaskList.length > 0 && !orderTaskList.some(isOpen)
      // The order itself ends with its last task, and may be read as ended before this page knows that the task is done. So
      // it also counts whether the order was running before, as this page or the phone remembers.
      const isExpected = known.isEnding || known.task !== undefined
      const wasRunning = isExpected || (before !== null && (before.isJustFinished || isInProgress(before)))
      return {
        orderDetail,
        orderTaskList,
        onTheWayTaskId: known.trip ?? null,
        serviceStatus: lastServiceStatus(before, orderTaskList),
        overtimeFee: before?.overtimeFee ?? null,
        isJustFinished: isFinished && (wasRunning || isInProgress({ orderDetail })),
      }
    }, { serviceStatus: () => progress.getOrderServiceStatus(), overtimeFee: () => progress.getOvertimeFeeStatus() })
    this.#parts = parts
    this.whenSeen('finished', () => this.state.data?.isJustFinished === true, () => {
      this.end()
      this.#tellOnce(PushMessageType.cgOrderComplete)
    })
    // The push message about the end may have got lost. If another order is running, that one goes on.
    const isOverUnheard = () => parts.running.state.orderId === orderId && isOver(this.state.data?.orderDetail.orderStatus ?? 0)
    this.whenSeen('over', isOverUnheard, () => parts.running.endOrder(orderId))
    void memory.read().then(({ isStarting, task }) => {
      if (isStarting) this.whenSeen('start', () => this.#isRunning === true, () => this.#goOnAfterStart())
      if (task !== undefined) this.whenSeen(`task ${task}`, () => this.#isDone(task), () => this.#goOnAfter(task))
    })
  }

  /** After the end, a report is an answer to the care receiver, who has reported a problem or ended the order early. */
  get isReportAfterEnd(): boolean {
    return this.#isRunning === false
  }

  /** `undefined` while the order hasn't been read. */
  get #isRunning(): boolean | undefined {
    return this.state.data ? isInProgress(this.state.data) : undefined
  }

  async startOrder(): Promise<void> {
    await this.#parts.memory.keep({ isStarting: true })
    await this.step('start', () => this.#parts.progress.startOrder(), () => this.#isRunning === true, () => this.#goOnAfterStart())
    void this.load()
  }

  #goOnAfterStart(): void {
    this.#parts.running.setOrderInProgress(this.#parts.orderId, this.state.data?.orderDetail.serviceName ?? '')
    this.#changeStatus(OrderStatus.inProgress)
    this.#tellOnce(PushMessageType.cgOrderStart)
    void this.#parts.memory.keep({ isStarting: undefined })
  }

  async setOut(taskId: number, position: { latitude: number; longitude: number }): Promise<void> {
    const trip = trips.get(wayOf(taskId, this.state.data?.orderDetail))
    if (!trip) return
    await this.step('set out', () => this.#parts.progress.setOut({ typeId: trip.typeId, taskId, ...position }))
    await this.#parts.memory.keep({ trip: taskId })
    this.change({ onTheWayTaskId: taskId })
    this.#tellOnce(trip.setOut, taskId)
  }

  /** Completes this very task, even if another one has become the current task meanwhile. */
  async completeOrderTask(taskId: number): Promise<void> {
    const isDone = () => this.#isDone(taskId)
    await this.#parts.memory.keep({ task: taskId })
    const action = await this.step(
      `task ${taskId}`, () => this.#parts.progress.completeOrderTask(taskId), isDone, (action) => this.#goOnAfter(taskId, action),
    ).catch((error: unknown) => {
      if (isDone()) return null // it was done before, which the page's older list didn't show
      // The server may have completed the task all the same. After the last task, the caregiver may not open the order
      // again, so the app looks by itself.
      if (this.state.data?.orderTaskList.findLast(isOpen)?.taskId === taskId) void this.#seeWhatIsNext(true)
      throw error
    })
    // The visit ends with its last task, unless the server has further tasks that it hasn't listed yet.
    if (action || !this.state.data || !currentTaskOf(this.state.data)) void this.#seeWhatIsNext()
  }

  /**
   * Reads the order for some minutes, until it shows what comes next. It goes on when the page is closed, because only this
   * app tells the care receiver of the end. After a failed step the order is being read already: a second read on a line
   * that hangs would hold up the next press.
   */
  async #seeWhatIsNext(hasFailed = false): Promise<void> {
    const before = this.state.data?.orderTaskList
    for (let pause = 1000; pause < 300_000; pause *= 2) {
      if (!hasFailed || this.state.state !== 'loading') await this.load()
      const { data } = this.state
      if (data?.isJustFinished || (data && data.orderTaskList !== before && currentTaskOf(data))) return
      await new Promise((resolve) => { setTimeout(resolve, pause) })
    }
  }

  #isDone(taskId: number): boolean {
    return this.state.data?.orderTaskList.some((task) => task.taskId === taskId && !isOpen(task)) ?? false
  }

  /** `action` is what the server wants to happen next. */
  #goOnAfter(taskId: number, action?: string | null): void {
    const { data } = this.state
    const trip = trips.get(wayOf(taskId, data?.orderDetail))
    if (trip) this.#tellOnce(trip.arrived, taskId)
    const tasks = (data?.orderTaskList ?? []).map((task) => (task.taskId === taskId ? { ...task, taskStatus: '已完成' } : task))
    // The next task may only be in the server's new list.
    const orderTaskList = action === 'refresh_task_list' ? tasks.filter((task) => !isOpen(task)) : tasks
    this.change({ orderTaskList, onTheWayTaskId: null, serviceStatus: lastServiceStatus(data, orderTaskList) })
    void this.#parts.memory.keep({ task: undefined, isEnding: !tasks.some(isOpen) || undefined })
  }

  async signatureUpload(taskId: number, signature: Blob): Promise<void> {
    await this.once(`signature ${taskId}`, () => this.#parts.progress.signatureUpload(taskId, signature))
    await this.completeOrderTask(taskId)
  }

  async workReportUpload(taskId: number, report: CgWorkReport): Promise<void> {
    await this.once(`report ${taskId} ${JSON.stringify(report)}`, () => this.#parts.progress.workReportUpload(taskId, report))
    await this.completeOrderTask(taskId)
  }

  async sendOrderException(text: string): Promise<void> {
    await this.step('exception', () => this.#parts.progress.sendOrderException(text, { isReportAfterEnd: this.isReportAfterEnd }))
  }

  /** Ends the order before its tasks are done. */
  async finishOrder(): Promise<void> {
    // After a failed try, the visit may have gone on to its normal end. That isn't the early end that is sent here.
    const isDone = () => this.state.data !== null && hasEndedEarly(this.state.data)
    await this.step('finish', () => this.#parts.progress.finishOrder(), isDone, () => {
      this.#changeStatus(OrderStatus.completed)
      this.end()
      this.#tellOnce(PushMessageType.cgOrderAbnormalTermination)
    })
  }

  /** Reads the order anew, and tells whether it has become an accompaniment. */
  async lookForConversion(): Promise<boolean> {
    await this.load()
    return ServiceType.fromId(this.state.data?.orderDetail.convertedService?.convertedServiceId)?.isAccompaniment ?? false
  }

  /** The check-up is over: what the server lists from here on are the tasks of an accompaniment. */
  async goOnWithAccompaniment(): Promise<void> {
    const checkUp = TaskCode.userVerificationInProgress.id
    if (!this.state.data) await this.load()
    if (this.#isRunning && currentTaskOf(this.state.data!)?.taskId === checkUp) await this.completeOrderTask(checkUp)
    await this.load()
  }

  async hospitalUpdate(hospitalId: number, hospitalName: string, subjectName: string): Promise<void> {
    const isUpdated = () => {
      const order = this.state.data?.orderDetail
      return order?.hospitalId === hospitalId && (order.subjectName ?? '') === subjectName
    }
    // An empty text takes away the department that the order has. `null` leaves it out.
    const isKnown = Boolean(this.state.data?.orderDetail.subjectName)
    const hospital = { hospitalId, hospitalName, subjectName: subjectName || (isKnown ? '' : null) }
    await this.step('hospital', () => this.#parts.progress.hospitalUpdate(hospital), isUpdated)
    // The address of another hospital comes with the order, which is read below.
    const isSame = this.state.data?.orderDetail.hospitalId === hospitalId
    const place = isSame ? {} : { hospitalAddress: null, hospitalLatitude: null, hospitalLongitude: null }
    if (!isUpdated()) this.#changeOrder({ ...hospital, ...place })
    void this.load()
  }

  /** Asks the care receiver to pay for the time beyond the booked one; the server asks them only once. */
  async requestOvertimeFee(): Promise<void> {
    const { progress } = this.#parts
    // An earlier try may have arrived, and been paid since.
    if (!this.state.data?.overtimeFee?.requestId) await look(() => this.readBeside('overtimeFee'))
    if (this.state.data?.overtimeFee?.requestId) return
    await settledOnce(async () => this.change({ overtimeFee: await progress.requestOvertimeFee() }), async () => {
      const overtimeFee = await progress.getOvertimeFeeStatus()
      this.change({ overtimeFee })
      return Boolean(overtimeFee?.requestId)
    })
  }

  /** Tells the server that the caregiver has called 120. If that fails, the message doesn't lead to a second call. */
  async emergencyCall(taskId: number): Promise<void> {
    if (!await sendOnce(() => this.#parts.progress.emergencyCall())) {
      throw new AppException('平台可能未收到呼叫记录，检查结束后请点击「检查完成」')
    }
    // The answer may have taken long: by now the task may be done.
    if (this.state.data && currentTaskOf(this.state.data)?.taskId === taskId) await this.completeOrderTask(taskId)
  }

  handlePushMessage(message: PushMessage): void {
    const { crOrderComplete, crOrderCancellation } = PushMessageType
    const type = PushMessageType.fromType(message.msgType)
    const effect = effectOf(message)
    const isKnown = type === crOrderComplete && message.completeType !== OrderCompleteType.earlyTermination.typeName
    // `CgConsentNotifier` follows the answers to requests. Of a normal end, the caregiver knows already.
    if (effect === 'read' || isKnown) return
    this.#parts.news.add(message)
    if (effect === 'end') {
      this.#changeStatus(type === crOrderCancellation ? OrderStatus.cancelled : OrderStatus.completed)
      this.end()
    }
    void this.load()
  }

  /** Sends each message once. Give `taskId` where an order may have the same step twice, such as two ways. */
  #tellOnce(type: PushMessageType, taskId?: number): void {
    this.#parts.memory.once(`${type.code} ${taskId}`, () => this.tell(type))
  }

  protected override end(): void {
    super.end()
    void this.#parts.memory.end()
  }

  #changeStatus({ id: orderStatus }: OrderStatus): void {
    this.#changeOrder({ orderStatus })
  }

  #changeOrder(changes: Partial<CgOrderDetailResponse>): void {
    if (this.state.data) this.change({ orderDetail: { ...this.state.data.orderDetail, ...changes } })
  }
}

export const cgOrderProgressProvider = notifierProvider((ref, args: RouteArgs<'cg_order_progress'>) => {
  const orderId = Number(args.orderId)
  return new CgOrderProgressNotifier({
    orderId,
    orders: ref.watch(cgOrderRepositoryProvider),
    progress: ref.watch(cgOrderProgressRepositoryProvider(orderId)),
    push: ref.read(pushNotifierProvider.notifier),
    running: ref.read(orderInProgressProvider.notifier),
    news: ref.watch(orderNewsProvider.notifier),
    memory: ref.watch(orderMemoryProvider(orderId)),
  })
}, { autoDispose: true })
