import { anything, flag, lenient, list, looseDecimal, looseText, mapped, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

/** A task that a caregiver has to finish before they may take orders. */
const TaskItem = record({
  task_id: optional(looseText),
  task_name: optional(text),
  /** In percent. A task without a score counts as finished. */
  completeness_score: optional(whole),
})

export type TaskBean = Read<typeof TaskBean>
export const TaskBean = record({
  title: optional(text),
  desc: optional(text),
  list: withDefault(list(TaskItem), []),
})

// The cards of the home page show values from several systems, which may send a number as text, or the other way round.
// A value that can't be read leaves only its own place empty, not the whole page.

const anyText = lenient(withDefault(looseText, ''), '')
const anyNumber = mapped(looseDecimal, (value) => value ?? 0)
/** 0 stands for a missing id: the page opens nothing with it. */
const anyId = mapped(anyNumber, Math.trunc)
const anyFlag = mapped(anything, (value) =>
  value === true || value === 'true' || value === '1' || (typeof value === 'number' && value !== 0))

const OngoingCourse = record({ title: anyText, img_url: anyText, completeness_score: anyNumber, course_id: anyId })

export type RecommendedCourse = Read<typeof RecommendedCourse>
const RecommendedCourse = record({ course_img_url: anyText, course_id: anyId })

const CgRecentOrder = record({ desc: anyText, address: anyText, date: anyText, order_id: anyText })

const RecentBill = record({ service_desc: anyText, service_cost: anyText, date: anyText })

const CgMyWallet = record({ is_bind: anyFlag, balance: anyText, recent_bill: lenient(optional(RecentBill), null) })

export type CgMainHomeResponse = Read<typeof CgMainHomeResponse>
export const CgMainHomeResponse = record({
  background_image_url: optional(text),
  /** Whether the caregiver is certified. */
  onboarding_status: optional(flag),
  task: optional(TaskBean),
  onging_course: lenient(optional(OngoingCourse), null),
  recommend_courses: optional(list(lenient(RecommendedCourse, { courseImgUrl: '', courseId: 0 }))),
  recent_order: lenient(optional(CgRecentOrder), null),
  my_wallet: lenient(optional(CgMyWallet), null),
})

/** Without an id, or with id 0, no order is running. */
export const CgCheckOrderProgressResponse = record({ order_id: optional(whole), service_name: optional(text) })
