import { markTold } from '@/core/network/tell_failure'
import { LoadNotifier } from '@/core/state/load_notifier'
import { Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import {
  type CgTrainingCourseContentResponse, type CgTrainingCourseExamQuestionsResponse, type EpisodeItem, EpisodeStatus,
} from '@/data/cg/training/cg_training_records'
import { type CgTrainingRepository, cgTrainingRepositoryProvider } from '@/data/cg/training/cg_training_repository'
import {
  type CourseProgressStorage, courseProgressStorageProvider,
} from '@/data/cg/training/course_progress_storage'
import type { RouteArgs } from '@/presentation/routes'

type Course = RouteArgs<'cg_training_course_learn'>
type Exam = CgTrainingCourseExamQuestionsResponse
type Answers = Readonly<Record<number, readonly number[]>>

export interface CgTrainingLearnState {
  /** Lessons come first, then the exam. `null` until the caregiver chooses a tab: then the furthest open one is shown. */
  readonly selectedTabIndex: number | null
  /** Lessons whose film has run to its end while the page was open. */
  readonly watched: readonly number[]
  /** Lessons completed since the course was loaded. */
  readonly completed: readonly number[]
  /** The caregiver is answering the questions of the exam. */
  readonly examIsStart: boolean
  /** `null` until the server has judged the exam. */
  readonly examIsPassed: boolean | null
  readonly currentExamQuestionIndex: number
  /** What is chosen on the question that is showing. */
  readonly currentExamSelections: readonly number[]
  /** What was chosen on the other questions, by their ids. */
  readonly examAnswers: Answers
}

type Courses = Pick<
  CgTrainingRepository, 'courseEpisodeStart' | 'courseEpisodeComplete' | 'courseExamSubmit' | 'courseProgressReset'
>

/** The way through one course: a lesson after the other, and the exam at the end. */
export class CgTrainingLearnNotifier extends Notifier<CgTrainingLearnState> {
  readonly #courseId: number
  readonly #courses: Courses
  readonly #films: Pick<CourseProgressStorage, 'clearCourseProgress'>

  constructor(courseId: number, courses: Courses, films: Pick<CourseProgressStorage, 'clearCourseProgress'>) {
    super({
      selectedTabIndex: null, watched: [], completed: [], examIsStart: false, examIsPassed: null,
      currentExamQuestionIndex: 0, currentExamSelections: [], examAnswers: {},
    })
    this.#courseId = courseId
    this.#courses = courses
    this.#films = films
  }

  /** Also leaves a running exam. Its answers are still there when the caregiver begins it again. */
  selectTab(index: number): void {
    this.update({ selectedTabIndex: index, examIsStart: false })
  }

  finishFilm(episodeId: number): void {
    this.update({ watched: [...this.state.watched, episodeId] })
  }

  /** Tells the server that the caregiver has begun a lesson. The page doesn't wait for the answer. */
  courseEpisodeStart({ episodeId, episodeStatus }: EpisodeItem): void {
    if (episodeStatus === EpisodeStatus.notStarted) void this.#courses.courseEpisodeStart(this.#courseId, episodeId).catch(markTold)
  }

  /** Opens the tab after this lesson, even if the caregiver has opened another one meanwhile. */
  async courseEpisodeComplete(episodeId: number, index: number): Promise<void> {
    await this.#courses.courseEpisodeComplete(this.#courseId, episodeId)
    this.update({ completed: [...this.state.completed, episodeId], selectedTabIndex: index + 1 })
  }

  onExamStart(exam: Exam): void {
    this.update({ examIsStart: true })
    this.#showQuestion(exam, 0, this.state.examAnswers)
  }

  updateExamSelections(optionId: number, multiple: boolean): void {
    const chosen = this.state.currentExamSelections
    const others = chosen.filter((id) => id !== optionId)
    if (!multiple) this.update({ currentExamSelections: [optionId] })
    else this.update({ currentExamSelections: others.length < chosen.length ? others : [...chosen, optionId] })
  }

  previousExamQuestion(exam: Exam): void {
    this.#showQuestion(exam, this.state.currentExamQuestionIndex - 1, this.#answers(exam))
  }

  nextExamQuestion(exam: Exam): void {
    this.#showQuestion(exam, this.state.currentExamQuestionIndex + 1, this.#answers(exam))
  }

  /** After a failure, the answers stay and can be sent again: only the server's answer tells whether the exam is passed. */
  async submitExam(exam: Exam): Promise<void> {
    const answers = this.#answers(exam)
    const given = exam.questions.map(({ questionId }) => ({ questionId, selectedOptions: [...answers[questionId] ?? []] }))
    const examIsPassed = await this.#courses.courseExamSubmit(this.#courseId, exam.examId, given)
    this.update({ examIsPassed, examIsStart: false, examAnswers: {} })
  }

  /** The course begins again at its first lesson, and each film at its start. The page has to be opened anew. */
  async courseProgressReset(): Promise<void> {
    await this.#courses.courseProgressReset(this.#courseId)
    await this.#films.clearCourseProgress(this.#courseId)
  }

  /** The answers so far, with what is chosen on the question that is showing. */
  #answers({ questions }: Exam): Answers {
    const { currentExamQuestionIndex, currentExamSelections, examAnswers } = this.state
    const question = questions[currentExamQuestionIndex]
    if (!question || currentExamSelections.length === 0) return examAnswers
    return { ...examAnswers, [question.questionId]: currentExamSelections }
  }

  #showQuestion({ questions }: Exam, index: number, examAnswers: Answers): void {
    const currentExamSelections = examAnswers[questions[index]?.questionId ?? 0] ?? []
    this.update({ examAnswers, currentExamQuestionIndex: index, currentExamSelections })
  }
}

/** The first lesson that isn't completed, or else the exam. Tabs after it can't be opened yet. */
export function furthestTabOf({ episodes }: CgTrainingCourseContentResponse, completed: readonly number[]): number {
  const open = episodes.findIndex(({ episodeId, episodeStatus }) =>
    episodeStatus !== EpisodeStatus.completed && !completed.includes(episodeId))
  return open < 0 ? episodes.length : open
}

export const courseContentProvider = notifierProvider((ref, { courseId }: Course) => {
  const courses = ref.watch(cgTrainingRepositoryProvider)
  return new LoadNotifier(() => courses.getCourseContent(courseId))
}, { autoDispose: true })

export const courseExamProvider = notifierProvider((ref, { courseId }: Course) => {
  const courses = ref.watch(cgTrainingRepositoryProvider)
  return new LoadNotifier(() => courses.getCourseExamQuestions(courseId))
}, { autoDispose: true })

export const cgTrainingLearnProvider = notifierProvider((ref, { courseId }: Course) =>
  new CgTrainingLearnNotifier(courseId, ref.watch(cgTrainingRepositoryProvider), ref.watch(courseProgressStorageProvider)),
{ autoDispose: true })
