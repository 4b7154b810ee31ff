import { dataOf, readableDataOf, requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import type { ListPage } from '@/core/state/paged_list'
import { provider } from '@/core/state/provider'
import type { Reader } from '@/core/wire/readers'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import {
  CgTrainingCourseCategoryResponse, CgTrainingCourseContentResponse, CgTrainingCourseDetailResponse,
  CgTrainingCourseExamQuestionsResponse, CgTrainingCourseExamSubmitResponse, CgTrainingCourseResponse,
  CgTrainingHomeResponse, CgTrainingMyCourseResponse, CgTrainingSearchRecentResponse, CgTrainingSearchSuggestionResponse,
  type CourseCategory, CourseExamSubmitRequest, type CourseName, CourseRegisterRequest, CourseRequest, type Courses,
  EpisodeRequest, type ExamAnswer, type TrainingCourseItem,
} from './cg_training_records'

const TRAINING = '/api/v1/training/cg'
const PAGE = 20

/** Everything about courses: to find them, to learn, to take the exam, and the caregiver's progress. */
export class CgTrainingRepository {
  readonly #api: Pick<RequestWrapper, 'get' | 'post'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'get' | 'post'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  /** `null` when the server answers without data. */
  async getCgTrainingHome(): Promise<CgTrainingHomeResponse | null> {
    return readableDataOf(await this.#get('home', CgTrainingHomeResponse))
  }

  async getCourseCategory(): Promise<CourseCategory[]> {
    return (await this.#list('course-category', CgTrainingCourseCategoryResponse)).categories
  }

  /** Category 0 has all courses. */
  async getTrainingCourses(categoryId: number): Promise<TrainingCourseItem[]> {
    return (await this.#list('courses', CgTrainingCourseResponse, { category_id: String(categoryId) })).courses
  }

  getCourseDetail(courseId: number): Promise<CgTrainingCourseDetailResponse> {
    return this.#read('course-detail', CgTrainingCourseDetailResponse, { id: String(courseId) })
  }

  /** Calling it twice does no harm. The same holds for starting and completing a lesson, and for `courseProgressReset`. */
  async courseRegister(id: number): Promise<void> {
    dataOf(await this.#api.post(`${TRAINING}/course-register`, {
      data: CourseRegisterRequest.write({ uuid: this.#uuid, id }),
    }))
  }

  getCourseContent(courseId: number): Promise<CgTrainingCourseContentResponse> {
    return this.#read('course-content', CgTrainingCourseContentResponse, { id: String(courseId) })
  }

  /** Shows no toast when it fails: the person doesn't wait for this call. */
  async courseEpisodeStart(courseId: number, episodeId: number): Promise<void> {
    dataOf(await this.#api.post(`${TRAINING}/course/episode-start`, {
      data: EpisodeRequest.write({ uuid: this.#uuid, courseId, episodeId }), showErrorToast: false,
    }))
  }

  async courseEpisodeComplete(courseId: number, episodeId: number): Promise<void> {
    dataOf(await this.#api.post(`${TRAINING}/course/episode-complete`, {
      data: EpisodeRequest.write({ uuid: this.#uuid, courseId, episodeId }),
    }))
  }

  getCourseExamQuestions(courseId: number): Promise<CgTrainingCourseExamQuestionsResponse> {
    return this.#read('course/exam/questions', CgTrainingCourseExamQuestionsResponse, { course_id: String(courseId) })
  }

  /** Returns whether the exam is passed. An unreadable answer is no failed exam: the call fails, and can be made again. */
  async courseExamSubmit(courseId: number, examId: number, answers: readonly ExamAnswer[]): Promise<boolean> {
    return requiredDataOf(await this.#api.post(`${TRAINING}/course/exam/submit`, {
      data: CourseExamSubmitRequest.write({ uuid: this.#uuid, courseId, examId, answers }),
      fromJson: CgTrainingCourseExamSubmitResponse.read,
    })).isPassed
  }

  /** Lets the caregiver begin the course again at its first lesson. */
  async courseProgressReset(courseId: number): Promise<void> {
    dataOf(await this.#api.post(`${TRAINING}/course/progress-reset`, {
      data: CourseRequest.write({ uuid: this.#uuid, courseId }),
    }))
  }

  /** `courseStatus` 0 gives courses of every status. */
  async getMyCourses(courseStatus: number, page: number): Promise<ListPage<Courses>> {
    const { courses, total } = await this.#list('my-course', CgTrainingMyCourseResponse, {
      course_status: String(courseStatus), page_index: String(page), page_count: String(PAGE),
    })
    return { items: courses, total: total ?? 0 }
  }

  /** What this caregiver has searched for before, and courses that the server recommends to them. */
  getSearchRecent(): Promise<CgTrainingSearchRecentResponse> {
    return this.#list('course/recommendations', CgTrainingSearchRecentResponse)
  }

  async getSearchSuggestion(keyword: string): Promise<CourseName[]> {
    return (await this.#list('course/search-suggestion', CgTrainingSearchSuggestionResponse, { keyword }, false)).suggestions
  }

  async getSearchResult(keyword: string): Promise<TrainingCourseItem[]> {
    return (await this.#list('course/search', CgTrainingCourseResponse, { keyword })).courses
  }

  async #read<T>(path: string, record: Reader<T>, query: Record<string, string>): Promise<T> {
    return requiredDataOf(await this.#get(path, record, query))
  }

  /** Some servers answer without data when the list is empty. */
  async #list<T>(path: string, record: Reader<T>, query?: Record<string, string>, showErrorToast?: boolean): Promise<T> {
    return readableDataOf(await this.#get(path, record, query, showErrorToast)) ?? record.read({})
  }

  #get<T>(path: string, { read }: Reader<T>, query: Record<string, string> = {}, showErrorToast = true) {
    return this.#api.get(`${TRAINING}/${path}`, {
      queryParameters: { uuid: this.#uuid, ...query }, fromJson: read, showErrorToast,
    })
  }
}

export const cgTrainingRepositoryProvider = provider((ref) =>
  new CgTrainingRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
