import { decimal, flag, integer, list, looseText, optional, readableItems, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

const words = withDefault(text, '')
const number = withDefault(integer, 0)

/** Codes of `course_status`. In a request, 0 asks for courses of every status. */
export const CourseStatus = { notStarted: 1, inProgress: 2, completed: 3 } as const
/** Codes of `episode_status`. */
export const EpisodeStatus = { notStarted: 1, completed: 3 } as const
/** Codes of `enrollment_status`. */
export const EnrollmentStatus = { notRegistered: 1, registered: 2 } as const
/** The `question_type` that takes several answers. Every other type takes one. */
export const MULTIPLE_CHOICE = 2

/** A course as the training tab shows it. */
export type CourseSummary = Read<typeof CourseSummary>
const CourseSummary = record({
  id: optional(whole),
  name: optional(text),
  description: optional(text),
  score: optional(decimal),
  /** How many caregivers have rated the course. */
  score_amount: optional(whole),
  /** In percent. */
  progress: optional(whole),
  cover_url: optional(text),
})

const summaries = withDefault(list(CourseSummary), [])

export type CgTrainingHomeResponse = Read<typeof CgTrainingHomeResponse>
export const CgTrainingHomeResponse = record({
  /** The courses that the caregiver still has to pass before they are certified. */
  task_course: summaries,
  in_progress_course: summaries,
  my_course: summaries,
  basic_course: summaries,
  service_course: summaries,
})

export type CourseCategory = Read<typeof CourseCategory>
const CourseCategory = record({ id: number, name: words })
export const CgTrainingCourseCategoryResponse = record({ categories: withDefault(list(CourseCategory), []) })

/** A course of the catalogue, or one that a search has found. */
export type TrainingCourseItem = Read<typeof TrainingCourseItem>
const TrainingCourseItem = record({
  id: number,
  name: words,
  description: optional(text),
  score: optional(decimal),
  score_amount: optional(integer),
  cover_url: optional(text),
})
export const CgTrainingCourseResponse = record({ courses: withDefault(list(TrainingCourseItem), []) })

export type OtherCourseItem = Read<typeof OtherCourseItem>
const OtherCourseItem = record({ id: number, name: words, cover_url: words })

export type CgTrainingCourseDetailResponse = Read<typeof CgTrainingCourseDetailResponse>
export const CgTrainingCourseDetailResponse = record({
  id: number,
  name: words,
  introduction: words,
  score: withDefault(decimal, 0),
  score_amount: number,
  cover_url: words,
  /** 1 free, 2 paid, 3 free for a limited time. */
  access_type: number,
  schedule_type_desc: words,
  delivery_mode_desc: words,
  /** The service for which the course prepares. */
  relative_service: words,
  others: withDefault(list(OtherCourseItem), []),
  enrollment_status: number,
  course_status: number,
})

/** One lesson. */
export type EpisodeItem = Read<typeof EpisodeItem>
const EpisodeItem = record({
  episode_id: number,
  /** Empty for a lesson that is only a text. */
  video_url: words,
  video_cover: words,
  /** A piece of HTML. */
  episode_content: words,
  episode_status: number,
  episode_name: words,
})

export type CgTrainingCourseContentResponse = Read<typeof CgTrainingCourseContentResponse>
export const CgTrainingCourseContentResponse = record({ name: words, episodes: withDefault(list(EpisodeItem), []) })

const ExamQuestion = record({
  question_id: number,
  question_type: withDefault(integer, 1),
  question_text: words,
  question_options: withDefault(list(record({ option_id: number, option_text: words })), []),
})

export type CgTrainingCourseExamQuestionsResponse = Read<typeof CgTrainingCourseExamQuestionsResponse>
export const CgTrainingCourseExamQuestionsResponse = record({
  exam_id: number,
  exam_note_title: words,
  exam_note: words,
  questions: withDefault(list(ExamQuestion), []),
})

/** One of the caregiver's own courses. */
export type Courses = Read<typeof Courses>
const Courses = record({
  id: optional(whole),
  name: optional(text),
  description: optional(text),
  progress: optional(whole),
  cover_url: optional(text),
  course_status: optional(whole),
})
export const CgTrainingMyCourseResponse = record({
  courses: withDefault(list(Courses), []),
  /** The number of courses on all pages together. */
  total: optional(whole),
})

const CourseName = record({ id: number, name: words })
export type CourseName = Read<typeof CourseName>

export type CgTrainingSearchRecentResponse = Read<typeof CgTrainingSearchRecentResponse>
export const CgTrainingSearchRecentResponse = record({
  recent_search: withDefault(readableItems(looseText), []),
  recommendations: withDefault(list(CourseName), []),
})
export const CgTrainingSearchSuggestionResponse = record({ suggestions: withDefault(list(CourseName), []) })

export const CourseRegisterRequest = record({ uuid: text, id: integer })
export const CourseRequest = record({ uuid: text, course_id: integer })
export const EpisodeRequest = record({ uuid: text, course_id: integer, episode_id: integer })

export type ExamAnswer = Read<typeof ExamAnswer>
const ExamAnswer = record({ question_id: integer, selected_options: list(integer) })
export const CourseExamSubmitRequest = record({
  uuid: text, course_id: integer, exam_id: integer, answers: list(ExamAnswer),
})
export const CgTrainingCourseExamSubmitResponse = record({ is_passed: withDefault(flag, false) })
