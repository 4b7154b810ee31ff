import { CourseStatus } from '@/data/cg/training/cg_training_records'

import { BASIC, type Course, HEALTH, type Learning, SERVICE, SKILL, type Studies } from '../scene/courses'
import type { Store } from '../space'

/** No course leads any higher. */
export const TOP_LEVEL = 3

export const learningOf = (store: Store, uuid: string): Learning =>
  store.learning[uuid] ??= { courses: {}, searched: [] }

/** From then on a course is among the caregiver's own. Doing it twice does no harm. */
export const register = (store: Store, uuid: string, courseId: number | string): Studies =>
  learningOf(store, uuid).courses[courseId] ??= { started: [], completed: [] }

/** What somebody starts with: the basic courses, and those for the services that they want to offer. */
export function registerByPreference(store: Store, uuid: string): void {
  const wanted = store.services.filter(({ id }) => store.cgProfiles[uuid]?.service_ids?.includes(id ?? 0)).map(({ name }) => name)
  for (const [id, { category_id, relative_service }] of Object.entries(store.courses)) {
    if (category_id === BASIC || wanted.includes(relative_service)) register(store, uuid, id)
  }
}

export function statusOf(studies: Studies | undefined): number {
  if (studies?.is_passed) return CourseStatus.completed
  return studies?.started.length ? CourseStatus.inProgress : CourseStatus.notStarted
}

/** In percent; the exam counts like a lesson. */
export const progressOf = ({ episodes }: Course, studies: Studies | undefined): number =>
  studies?.is_passed ? 100 : Math.floor((studies?.completed.length ?? 0) / (episodes.length + 1) * 100)

const passedIn = (store: Store, uuid: string, ...categories: number[]): boolean[] =>
  Object.entries(store.courses).filter(([, { category_id }]) => categories.includes(category_id))
    .map(([id]) => learningOf(store, uuid).courses[id]?.is_passed === true)

/** In percent: all basic courses, and any of those that prepare for a service. */
export function certificationOf(store: Store, uuid: string): number {
  const parts = [...passedIn(store, uuid, BASIC), passedIn(store, uuid, SERVICE).includes(true)]
  return Math.floor(parts.filter(Boolean).length / parts.length * 100)
}

/** The highest level to which courses lead: being certified, then all that prepare for a service, then all that there are. */
export function levelOf(store: Store, uuid: string): number {
  if (certificationOf(store, uuid) < 100) return 0
  if (passedIn(store, uuid, SERVICE).includes(false)) return 1
  return passedIn(store, uuid, SKILL, HEALTH).includes(false) ? 2 : TOP_LEVEL
}
