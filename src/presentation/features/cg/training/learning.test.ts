import { expect, it, vi } from 'vitest'

import { AppException } from '@/core/network/app_exception'
import { LocalStorageService } from '@/core/storage/local_storage_service'
import {
  CgTrainingCourseContentResponse, CgTrainingCourseExamQuestionsResponse, MULTIPLE_CHOICE,
} from '@/data/cg/training/cg_training_records'
import { CourseProgressStorage } from '@/data/cg/training/course_progress_storage'

import { CgTrainingLearnNotifier, furthestTabOf } from './cg_training_learn_notifier'

const exam = CgTrainingCourseExamQuestionsResponse.read({
  exam_id: 3,
  questions: [{ question_id: 1 }, { question_id: 2, question_type: MULTIPLE_CHOICE }, { question_id: 4 }],
})

function begin() {
  const courses = {
    courseEpisodeStart: vi.fn(async () => {}),
    courseEpisodeComplete: vi.fn(async () => {}),
    courseExamSubmit: vi.fn(async () => true),
    courseProgressReset: vi.fn(async () => {}),
  }
  return { courses, learning: new CgTrainingLearnNotifier(12, courses, { clearCourseProgress: async () => {} }) }
}

it.each([
  ['the first lesson that is open', [3, 3, 1], [], 2],
  ['the one after a lesson completed meanwhile', [3, 1, 1], [2], 2],
  ['the exam after the last lesson', [3, 3], [], 2],
  ['the exam of a course without lessons', [], [], 0],
])('a course opens at %s', (_, statuses, completed, tab) => {
  const episodes = statuses.map((episode_status, index) => ({ episode_id: index + 1, episode_status }))
  expect(furthestTabOf(CgTrainingCourseContentResponse.read({ episodes }), completed)).toBe(tab)
})

it('the lesson that was sent decides what opens next, wherever somebody looks meanwhile', async () => {
  const { learning } = begin()
  learning.selectTab(1)
  const sent = learning.courseEpisodeComplete(102, 1)
  learning.selectTab(0)
  await sent
  expect(learning.state).toMatchObject({ selectedTabIndex: 2, completed: [102] })
})

it('an exam keeps what was answered, also when it can\'t be sent, and sends every question in order', async () => {
  const { courses, learning } = begin()
  const choose = (multiple: boolean, ...options: number[]) => options.forEach((id) => learning.updateExamSelections(id, multiple))
  learning.onExamStart(exam)
  choose(false, 5, 7)
  learning.nextExamQuestion(exam)
  choose(true, 5, 7, 5, 8)
  expect(learning.state.currentExamSelections).toEqual([7, 8])
  learning.nextExamQuestion(exam)
  learning.previousExamQuestion(exam)
  choose(true, 7, 8)
  learning.previousExamQuestion(exam)
  expect(learning.state.currentExamSelections).toEqual([7])

  learning.selectTab(0)
  learning.onExamStart(exam)
  learning.nextExamQuestion(exam)
  expect(learning.state.currentExamSelections, 'none chosen is no answer').toEqual([7, 8])
  learning.nextExamQuestion(exam)
  choose(false, 9)
  courses.courseExamSubmit.mockRejectedValueOnce(new AppException('系统维护中'))
  await expect(learning.submitExam(exam)).rejects.toThrow('系统维护中')
  expect(learning.state).toMatchObject({ examIsStart: true, examIsPassed: null, currentExamSelections: [9] })
  await learning.submitExam(exam)
  expect(courses.courseExamSubmit).toHaveBeenLastCalledWith(12, 3, [
    { questionId: 1, selectedOptions: [7] }, { questionId: 2, selectedOptions: [7, 8] }, { questionId: 4, selectedOptions: [9] },
  ])
  expect(learning.state.examIsPassed).toBe(true)
})

it('a course that begins again forgets its own films alone', async () => {
  vi.stubGlobal('localStorage', { setItem() {}, removeItem() {} })
  const store = new LocalStorageService()
  const [anna, bo] = ['anna', 'bo'].map((uuid) => new CourseProgressStorage(store, uuid)) as [CourseProgressStorage, CourseProgressStorage]
  const progress = { position: 65_000, furthest: 70_000 }
  for (const [films, course] of [[anna, 12], [anna, 123], [bo, 12]] as const) await films.saveProgress(course, 1, progress)
  await anna.clearCourseProgress(12)
  expect(await Promise.all([anna.readProgress(12, 1), anna.readProgress(123, 1), bo.readProgress(12, 1)]))
    .toEqual([{ position: 0, furthest: 0 }, progress, progress])
})
