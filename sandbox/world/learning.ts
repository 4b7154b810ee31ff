import { CourseStatus } from '@/data/cg/training/cg_training_records'

import { BASIC, type Course, HEALTH, type Learning, SERVICE, SKILL, type Studies } from '../scene/courses'
import type { Store } from '../space'

/** The highest level that a caregiver reaches by courses. */
export const TOP_LEVEL = 3

export const learningOf = (store: Store, uuid: string): Learning =>
  store.learning[uuid] ??= { courses: {}, searched: [] }

/** Adds a course to the caregiver's own. Doing it twice does no harm. */
export const register = (store: Store, uuid: string, courseId: number | string): Studies =>
  learningOf(store, uuid).courses[courseId] ??= { started: [], completed: [] }

/** A caregiver starts with the basic courses, and those for the services that they want to offer. */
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

/** In percent. A certified caregiver has passed all basic courses, and any one that prepares for a service. */
export function certificationOf(store: Store, uuid: string): number {
  const parts = [...passedIn(store, uuid, BASIC), passedIn(store, uuid, SERVICE).includes(true)]
  return Math.floor(parts.filter(Boolean).length / parts.length * 100)
}

/** 1: the caregiver is certified. 2: they have also passed all courses for services. 3: they have passed all courses. */
export function courseLevelOf(store: Store, uuid: string): number {
  if (certificationOf(store, uuid) < 100) return 0
  if (passedIn(store, uuid, SERVICE).includes(false)) return 1
  return passedIn(store, uuid, SKILL, HEALTH).includes(false) ? 2 : TOP_LEVEL
}
