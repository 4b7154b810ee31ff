import type { Locator } from '@playwright/test'

import { caregiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { expect, expectPage, test } from './app'
import { press, tap } from './hand'

const TRAINING = '/api/v1/training/cg'
const row = (front: Locator, name: string) => front.getByRole('button', { name })

test('the training tab leads to courses, by category and by a word', async ({ phone, platform }) => {
  await platform.next({ path: `${TRAINING}/home`, refuse: '系统维护中' })
  const front = await phone('cg', routes.cg_training.at())
  await press(front, '重新加载')
  await expect(front.getByText('照护师已认证')).toBeVisible()
  await tap(front.getByRole('button', { name: '查看全部' }).first())

  await expect(row(front, '陪诊就医全流程')).toBeVisible()
  await platform.next({ path: `${TRAINING}/courses`, delay: 1500 })
  await press(front, '基础课程')
  await press(front, '服务课程')
  await expect(row(front, '陪诊就医全流程')).toBeVisible()
  await expect.poll(async () => (await platform.asked('/courses')).length).toBe(3)
  await front.page().waitForTimeout(1600)
  await expect(row(front, '感染预防与手卫生'), 'belongs to the first of the two').toHaveCount(0)
  await press(front, '返回')

  await press(front, '查找课程')
  await expect(front.getByText('为你推荐')).toBeVisible()
  await press(front, '搜索')
  const field = front.getByRole('textbox', { name: '查找课程' })
  await field.fill('血压')
  await tap(row(front, '高血压老人的家庭监测'))
  await expectPage(front, 'cg_training_course_detail')
  await press(front, '返回')
  await field.fill('老人')
  await press(front, '搜索')
  await row(front, '糖尿病足的预防').waitFor({ state: 'detached' })
  await tap(row(front, '吞咽困难老人的进食照护'))
  await press(front, '返回')
  await expect(row(front, '吞咽困难老人的进食照护')).toBeVisible()
  await press(front, '返回')
  await press(front, '查找课程')
  await press(front, '老人')
  await expect(row(front, '吞咽困难老人的进食照护')).toBeVisible()
  expect((await platform.asked('/course/search')).map(({ query }) => query.keyword)).toEqual(['老人', '老人'])
})

test('one\'s own courses are all there, and follow what is learnt', async ({ phone, platform }) => {
  const front = await phone('cg', routes.cg_my_course.at())
  const cards = front.getByRole('listitem')
  await expect(cards).toHaveCount(20)
  await cards.last().scrollIntoViewIfNeeded()
  await expect(cards).toHaveCount(25)
  const names = await front.getByRole('heading', { level: 2 }).allTextContents()
  expect(new Set(names).size).toBe(25)

  await tap(front.getByRole('tab', { name: '未开始' }))
  const course = cards.filter({ hasText: '上门检查协助要点' })
  await press(course, '开始课程')
  await expect(front.getByRole('button', { name: '下一课' })).toBeVisible()
  await expect.poll(async () => (await platform.state()).learning[caregiver.uuid]?.courses[9]?.started).toEqual([901])
  await press(front, '返回')
  await expect(course, 'it has been begun').toHaveCount(0)
  await tap(front.getByRole('tab', { name: '进行中' }))
  await expect(course).toBeVisible()
})
