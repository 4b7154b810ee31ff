import type { Locator } from '@playwright/test'

import { caregiver, newCaregiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { expect, expectPage, setDevice, test } from './app'
import { press, tap, tapTwice } from './hand'

const button = (front: Locator, name: string) => front.getByRole('button', { name, exact: true })
const tab = (front: Locator, name: string) => front.getByRole('tab', { name })

/** Plays the film of a lesson to its end, at eight times the speed. */
async function watch(front: Locator) {
  await press(front, '播放')
  await front.locator('video').evaluate((film: HTMLVideoElement) => { film.playbackRate = 8 })
  await expect(button(front, '重播')).toBeVisible()
}

/** Uses keys alone: moves the focus from control to control until it is on this one, then presses it. */
async function pressByKey(target: Locator, key = 'Enter') {
  const { keyboard } = target.page()
  await expect(target).toBeEnabled()
  await expect(async () => {
    const way = await target.evaluate((wanted) => {
      const focused = document.activeElement
      if (focused === wanted) return ''
      const isBeside = wanted instanceof HTMLInputElement && focused instanceof HTMLInputElement && focused.name === wanted.name
      return isBeside && wanted.type === 'radio' ? 'ArrowDown' : 'Tab'
    })
    if (way) await keyboard.press(way)
    expect(way).toBe('')
  }).toPass({ intervals: [0] })
  await keyboard.press(key)
}

async function answer(front: Locator, ...options: string[]) {
  for (const option of options) await tap(front.getByText(option))
}

test('a course is learnt lesson by lesson, and again after a failed exam', async ({ phone, platform }) => {
  test.slow() // films take their time
  const front = await phone('cg', routes.cg_training_course_detail.at({ courseId: 5 }), newCaregiver)
  await tapTwice(button(front, '注册课程'))
  await expect(front.getByText('注册成功')).toBeVisible()
  await press(front, '开始课程')

  await tap(tab(front, '考试'))
  await expect(front.getByText('完成所有课程后进行考试')).toBeVisible()
  await press(front, '知道了')
  await expect(button(front, '下一课')).toBeDisabled()
  await watch(front)
  await press(front, '下一课')
  await expect(tab(front, '操作要点')).toHaveAttribute('aria-selected', 'true')
  await expect(front.getByRole('heading', { name: '操作要点' }), 'the next lesson is heard').toBeFocused()
  await expect(button(front, '下一课'), 'each lesson has a film of its own to see').toBeDisabled()
  await tap(tab(front, '课程导入'))
  await expect(button(front, '已完成')).toBeDisabled()
  await tap(tab(front, '操作要点'))
  await watch(front)
  await tapTwice(button(front, '下一课'))
  await expect(tab(front, '课后阅读'), 'a text is no film, and still a lesson').toHaveAttribute('aria-selected', 'true')
  await expect(front.frameLocator('iframe').getByText('填写服务记录')).toBeVisible()
  await press(front, '去考试')

  await press(front, '开始考试')
  await answer(front, '洗手')
  await press(front, '下一题')
  await answer(front, '先告诉老人')
  await press(front, '上一题')
  await expect(front.getByLabel('洗手')).toBeChecked()
  await press(front, '下一题')
  await expect(front.getByLabel('先告诉老人')).toBeChecked()
  await press(front, '下一题')
  await answer(front, '立即停止服务')
  await platform.next({ path: '/api/v1/training/cg/course/exam/submit', drop: true })
  await press(front, '提交')
  await expect(front.page().getByText('出错了，请稍后重试')).toBeVisible()
  await platform.next({ path: '/api/v1/training/cg/course/exam/submit', delay: 1000 })
  await press(front, '提交')
  await expect(button(front, '上一题'), 'from where it could be handed in once more').toBeDisabled()
  await expect(front.getByText('很遗憾，就差一点。')).toBeVisible()
  await press(front, '重新学习')
  await expect(tab(front, '课程导入')).toHaveAttribute('aria-selected', 'true')
  await expect(button(front, '下一课')).toBeDisabled()
  expect((await platform.asked('/course-register')).length).toBe(1)
  const lessons = (await platform.asked('/episode-complete')).map(({ body }) => (body as { episode_id: number }).episode_id)
  expect(lessons).toEqual([501, 502, 503])
})

test('who passes the last exam that is needed may take orders, by keys alone', async ({ phone, platform }) => {
  const { uuid } = newCaregiver
  await platform.change({
    caregivers: { [uuid]: { tasks: { 1: 100, 3: 100 } } },
    learning: { [uuid]: { courses: {
      5: { started: [], completed: [501, 502, 503] }, 7: { started: [], completed: [], is_passed: true },
    } } },
  })
  const front = await phone('cg', routes.cg_training_course_learn.at({ courseId: 5 }), newCaregiver)
  await pressByKey(button(front, '开始考试'))
  for (const answers of [['洗手'], ['先告诉老人', '让老人在床边坐稳'], ['立即停止服务']]) {
    for (const each of answers) await pressByKey(front.getByLabel(each), 'Space')
    if (answers[0] === '立即停止服务') continue
    await pressByKey(button(front, '下一题'))
    await expect(front.getByRole('heading', { name: /^\d\. / }), 'the next question is heard').toBeFocused()
  }
  await platform.next({ path: '/api/v1/training/cg/course/exam/submit', lose: true })
  await pressByKey(button(front, '提交'))
  await expect(front.page().getByText('出错了，请稍后重试')).toBeVisible()
  await pressByKey(button(front, '提交'))
  await expect(front.getByText('恭喜通过考试！')).toBeVisible()
  await pressByKey(button(front, '我的课程'))
  await expectPage(front, 'cg_my_course')

  await setDevice(front.page(), { location: 'granted' })
  await front.page().goto(routes.cg_order.at())
  await expect(button(front, '开始接单')).toBeEnabled()
})

test('a film goes on where it was left, and nobody gets further than they have watched', async ({ phone }) => {
  const course = routes.cg_training_course_learn.at({ courseId: 2 })
  const front = await phone('cg', course)
  const film = front.locator('video')
  const place = () => film.evaluate(({ currentTime }: HTMLVideoElement) => currentTime)
  const progress = front.getByLabel('播放进度')
  await press(front, '播放')
  await film.evaluate((film: HTMLVideoElement) => { film.playbackRate = 8 })
  await expect.poll(place).toBeGreaterThan(20)
  await press(front, '暂停')
  const left = await place()
  await progress.fill('100')
  expect(await place()).toBeLessThan(left + 1)

  await front.page().goto(course)
  await expect(button(front, '播放')).toBeVisible()
  expect(await place()).toBeGreaterThan(left - 10)
  await press(front, '播放')
  await progress.fill('3')
  await expect.poll(place).toBeLessThan(10)

  await film.evaluate((film) => ['waiting', 'error'].forEach((event) => film.dispatchEvent(new Event(event))))
  await press(front, '重新加载')
  await expect(button(front, '播放')).toBeVisible()
  await expect(front.getByLabel('视频加载中')).toHaveCount(0)
})

test('a film that is gone says so, and can be asked for again', async ({ phone, platform }) => {
  await platform.change({ learning: { [caregiver.uuid]: { courses: { 29: { started: [], completed: [] } } } } })
  const front = await phone('cg', routes.cg_training_course_learn.at({ courseId: 29 }))
  await expect(front.getByText('视频加载失败')).toBeVisible()
  await expect(button(front, '下一课')).toBeDisabled()
  await press(front, '重新加载')
  await expect(front.getByText('视频加载失败')).toBeVisible()
})

test('on a bad line there is always a way on, and nothing is done twice', async ({ phone, platform }) => {
  const path = (call: string) => `/api/v1/training/cg/${call}`
  const front = await phone('cg', routes.cg_training_course_detail.at({ courseId: 8 }))
  const failed = front.page().getByText('出错了，请稍后重试')
  await platform.next({ path: path('course-register'), lose: true })
  await press(front, '注册课程')
  await platform.next({ path: path('course-content'), refuse: '系统维护中' })
  await press(front, '开始课程')
  await expect(front.getByText('加载失败：系统维护中')).toBeVisible()
  await press(front, '重新加载')

  await watch(front)
  await platform.next({ path: path('course/episode-complete'), lose: true })
  await press(front, '下一课')
  await expect(failed).toBeVisible()
  await press(front, '下一课')
  await expect(tab(front, '操作要点')).toHaveAttribute('aria-selected', 'true')

  await expect.poll(async () => (await platform.state()).learning[caregiver.uuid]?.courses[8])
    .toEqual({ started: [801, 802], completed: [801] })
  await platform.change({ learning: { [caregiver.uuid]: { courses: { 8: { completed: [801, 802, 803] } } } } })
  await platform.next({ path: path('course/exam/questions'), refuse: '系统维护中' })
  await front.page().goto(routes.cg_training_course_learn.at({ courseId: 8 }))
  await press(front, '重新加载')
  await expect(button(front, '开始考试')).toBeVisible()
})
