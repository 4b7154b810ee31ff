import type { Wire } from '@/core/wire/record'
import type {
  CgTrainingCourseCategoryResponse, CgTrainingCourseContentResponse, CgTrainingCourseDetailResponse,
  CgTrainingCourseExamQuestionsResponse, CgTrainingCourseExamSubmitResponse, CgTrainingCourseResponse,
  CgTrainingHomeResponse, CgTrainingMyCourseResponse, CgTrainingSearchRecentResponse, CgTrainingSearchSuggestionResponse,
  CourseExamSubmitRequest, CourseRegisterRequest, CourseRequest, EpisodeRequest,
} from '@/data/cg/training/cg_training_records'
import { CourseStatus, EnrollmentStatus, EpisodeStatus } from '@/data/cg/training/cg_training_records'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import { BASIC, categories, type Course, SERVICE, type Studies } from '../scene/courses'
import type { Store } from '../space'
import { caregiverAt } from '../world/caregivers'
import { certificationOf, courseLevelOf, learningOf, progressOf, register, statusOf } from '../world/learning'

const TRAINING = '/api/v1/training/cg'

function courseAt({ courses }: Store, id: number | string | undefined): Course {
  const course = courses[id ?? '']
  if (!course) throw new Refusal('课程不存在或已下架')
  return course
}

/** The course that a call names, and how far the caregiver has come with it. */
function studiesAt({ store, me }: Call, id: number | string | undefined): [Course, Studies] {
  const studies = learningOf(store, me.uuid).courses[id ?? '']
  if (!studies) throw new Refusal('请先注册课程')
  return [courseAt(store, id), studies]
}

const add = <T>(list: T[], item: T) => void (list.includes(item) || list.push(item))

/** All courses, as the lists of the app show them. */
function summariesOf({ store, me }: Call) {
  const mine = learningOf(store, me.uuid).courses
  return Object.entries(store.courses).map(([id, course]) => {
    const { name, description, score, score_amount, cover_url, category_id } = course
    const studies = mine[id]
    return {
      id: Number(id), name, description, score, score_amount, cover_url, category_id, isMine: studies !== undefined,
      progress: progressOf(course, studies), course_status: statusOf(studies),
    }
  })
}

const found = (call: Call) => {
  const word = call.query.keyword?.trim() ?? ''
  return summariesOf(call).filter(({ name, description }) => word && `${name}${description}`.includes(word))
}

export const cgTraining: Endpoint[] = [
  {
    method: 'GET', path: `${TRAINING}/home`, servers: ['cg'],
    answer(call): Wire<typeof CgTrainingHomeResponse> {
      const all = summariesOf(call)
      const mine = all.filter(({ isMine }) => isMine)
      const isCertified = certificationOf(call.store, call.me.uuid) === 100
      return {
        task_course: all.filter(({ category_id, course_status }) =>
          category_id === (isCertified ? SERVICE : BASIC) && course_status !== CourseStatus.completed),
        in_progress_course: mine.filter(({ course_status }) => course_status === CourseStatus.inProgress),
        my_course: mine,
        basic_course: all.filter(({ category_id }) => category_id === BASIC),
        service_course: all.filter(({ category_id }) => category_id === SERVICE),
      }
    },
  },
  {
    method: 'GET', path: `${TRAINING}/course-category`, servers: ['cg'],
    answer: (): Wire<typeof CgTrainingCourseCategoryResponse> =>
      ({ categories: Object.entries(categories).map(([id, name]) => ({ id: Number(id), name })) }),
  },
  {
    method: 'GET', path: `${TRAINING}/courses`, servers: ['cg'],
    answer(call): Wire<typeof CgTrainingCourseResponse> {
      const wanted = Number(call.query.category_id)
      return { courses: summariesOf(call).filter(({ category_id }) => !wanted || category_id === wanted) }
    },
  },
  {
    method: 'GET', path: `${TRAINING}/course-detail`, servers: ['cg'],
    answer(call): Wire<typeof CgTrainingCourseDetailResponse> {
      const { store, me, query: { id } } = call
      const { category_id, episodes: _episodes, exam: _exam, ...said } = courseAt(store, id)
      const studies = learningOf(store, me.uuid).courses[id!]
      return {
        ...said,
        id: Number(id),
        others: summariesOf(call).filter((other) => other.category_id === category_id && other.id !== Number(id)).slice(0, 5),
        enrollment_status: studies ? EnrollmentStatus.registered : EnrollmentStatus.notRegistered,
        course_status: statusOf(studies),
      }
    },
  },
  {
    method: 'POST', path: `${TRAINING}/course-register`, servers: ['cg'], message: '注册成功',
    answer({ store, me, body }: Call<Wire<typeof CourseRegisterRequest>>) {
      courseAt(store, body.id)
      register(store, me.uuid, body.id)
    },
  },
  {
    method: 'GET', path: `${TRAINING}/course-content`, servers: ['cg'],
    answer(call): Wire<typeof CgTrainingCourseContentResponse> {
      const [{ name, episodes }, { started, completed }] = studiesAt(call, call.query.id)
      const statusOfEpisode = (id: number) => {
        if (completed.includes(id)) return EpisodeStatus.completed
        return started.includes(id) ? 2 : EpisodeStatus.notStarted
      }
      return { name, episodes: episodes.map((episode) => ({ ...episode, episode_status: statusOfEpisode(episode.episode_id) })) }
    },
  },
  {
    method: 'POST', path: `${TRAINING}/course/episode-start`, servers: ['cg'],
    answer(call: Call<Wire<typeof EpisodeRequest>>) {
      const [, { started }] = studiesAt(call, call.body.course_id)
      add(started, call.body.episode_id)
    },
  },
  {
    method: 'POST', path: `${TRAINING}/course/episode-complete`, servers: ['cg'],
    answer(call: Call<Wire<typeof EpisodeRequest>>) {
      const { course_id, episode_id } = call.body
      const [{ episodes }, { started, completed }] = studiesAt(call, course_id)
      const index = episodes.findIndex((episode) => episode.episode_id === episode_id)
      if (index < 0) throw new Refusal('课程中没有这一节')
      if (episodes.slice(0, index).some((earlier) => !completed.includes(earlier.episode_id))) throw new Refusal('请先完成前面的课程')
      add(started, episode_id)
      add(completed, episode_id)
      return { next_episode_id: episodes[index + 1]?.episode_id ?? 0 }
    },
  },
  {
    method: 'GET', path: `${TRAINING}/course/exam/questions`, servers: ['cg'],
    answer(call): Wire<typeof CgTrainingCourseExamQuestionsResponse> {
      const [{ exam }] = studiesAt(call, call.query.course_id)
      return {
        ...exam,
        questions: exam.questions.map((question) => ({
          ...question, question_options: question.question_options.map(({ option_id, option_text }) => ({ option_id, option_text })),
        })),
      }
    },
  },
  {
    method: 'POST', path: `${TRAINING}/course/exam/submit`, servers: ['cg'],
    answer(call: Call<Wire<typeof CourseExamSubmitRequest>>): Wire<typeof CgTrainingCourseExamSubmitResponse> {
      const { store, me, body } = call
      const [{ episodes, exam }, studies] = studiesAt(call, body.course_id)
      if (studies.completed.length < episodes.length) throw new Refusal('请先完成全部课程')
      const isPassed = exam.questions.every(({ question_id, question_options }) => {
        const given = body.answers.find((answer) => answer.question_id === question_id)?.selected_options ?? []
        return question_options.every(({ option_id, right = false }) => given.includes(option_id) === right)
      })
      if (isPassed) studies.is_passed = true
      const caregiver = caregiverAt(store, me.uuid)
      caregiver.cg_level = Math.max(caregiver.cg_level ?? 0, courseLevelOf(store, me.uuid))
      return { is_passed: isPassed }
    },
  },
  {
    method: 'POST', path: `${TRAINING}/course/progress-reset`, servers: ['cg'],
    answer(call: Call<Wire<typeof CourseRequest>>) {
      const [, studies] = studiesAt(call, call.body.course_id)
      Object.assign(studies, { started: [], completed: [] })
    },
  },
  {
    method: 'GET', path: `${TRAINING}/my-course`, servers: ['cg'],
    answer(call): Wire<typeof CgTrainingMyCourseResponse> {
      const [wanted = 0, page = 1, size = 20] = [call.query.course_status, call.query.page_index, call.query.page_count].map(Number)
      const mine = summariesOf(call).filter(({ isMine, course_status }) => isMine && (!wanted || course_status === wanted))
      return { courses: mine.slice((page - 1) * size, page * size), total: mine.length }
    },
  },
  {
    method: 'GET', path: `${TRAINING}/course/recommendations`, servers: ['cg'],
    answer(call): Wire<typeof CgTrainingSearchRecentResponse> {
      const others = summariesOf(call).filter(({ isMine }) => !isMine)
      return { recent_search: learningOf(call.store, call.me.uuid).searched, recommendations: others.slice(0, 5) }
    },
  },
  {
    method: 'GET', path: `${TRAINING}/course/search-suggestion`, servers: ['cg'],
    answer: (call): Wire<typeof CgTrainingSearchSuggestionResponse> => ({ suggestions: found(call).slice(0, 8) }),
  },
  {
    method: 'GET', path: `${TRAINING}/course/search`, servers: ['cg'],
    answer(call): Wire<typeof CgTrainingCourseResponse> {
      const learning = learningOf(call.store, call.me.uuid)
      const word = call.query.keyword?.trim()
      if (word) learning.searched = [word, ...learning.searched.filter((known) => known !== word)].slice(0, 8)
      return { courses: found(call) }
    },
  },
]
