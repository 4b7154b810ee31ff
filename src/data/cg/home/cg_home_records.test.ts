import { expect, it } from 'vitest'

import { CgMainHomeResponse } from './cg_home_records'

const read = (json: object) => CgMainHomeResponse.read(json)

it('takes numbers, texts and flags of the cards in any kind', () => {
  expect(read({
    onging_course: { title: '老年沟通', completeness_score: '45.6', course_id: '12' },
    recommend_courses: [{ course_img_url: '/a.png', course_id: 3.0 }, { course_id: 'abc' }, 'soon'],
    recent_order: { desc: '洗澡助浴', order_id: 123 },
    my_wallet: { is_bind: 1, balance: 0, recent_bill: { service_cost: 298.5 } },
  })).toMatchObject({
    ongingCourse: { imgUrl: '', completenessScore: 45.6, courseId: 12 },
    recommendCourses: [{ courseImgUrl: '/a.png', courseId: 3 }, { courseId: 0 }, { courseId: 0 }],
    recentOrder: { orderId: '123', address: '' },
    myWallet: { isBind: true, balance: '0', recentBill: { serviceDesc: '', serviceCost: '298.5' } },
  })
  const isBound = (is_bind: unknown) => read({ my_wallet: { is_bind } }).myWallet?.isBind
  expect([true, '1', 'true', 0, '0', 'True', null, {}].map(isBound)).toEqual([true, true, true, false, false, false, false, false])
  expect(read({ recent_order: '暂无', my_wallet: [], onging_course: 5 })).toMatchObject({ recentOrder: null, myWallet: null, ongingCourse: null })
})

it('reads what decides about taking orders as it is, or not at all', () => {
  const task = { list: [{ task_id: 3, completeness_score: 99.9 }, { task_id: '1' }] }
  expect(read({ task }).task?.list).toMatchObject([{ taskId: '3', completenessScore: 99 }, { taskId: '1', completenessScore: null }])
  expect(read({ task: {} }).task?.list).toEqual([])
  expect(() => read({ onboarding_status: 'true' })).toThrow()
})
