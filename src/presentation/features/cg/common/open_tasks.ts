import type { CgMainHomeResponse, TaskBean } from '@/data/cg/home/cg_home_records'

/** What is left to do before orders can be taken. */
export const openTasksOf = (task: TaskBean | null) =>
  task?.list.filter(({ completenessScore }) => (completenessScore ?? 100) !== 100) ?? []

/** Certified, and nothing left to do. */
export const canTakeOrders = ({ onboardingStatus, task }: CgMainHomeResponse) =>
  onboardingStatus === true && openTasksOf(task).length === 0
