import type { Wire } from '@/core/wire/record'
import type { CgCheckOrderProgressResponse, CgMainHomeResponse } from '@/data/cg/home/cg_home_records'
import type { CgMineResponse } from '@/data/cg/profile/cg_user_records'
import { CourseStatus } from '@/data/cg/training/cg_training_records'
import { OrderStatus } from '@/domain/order_status'
import { ServiceType } from '@/domain/service_type'

import type { Endpoint } from '../endpoint'
import { taskNames } from '../scene/caregivers'
import { SERVICE } from '../scene/courses'
import { billsOf, recentBill } from '../world/bills'
import { caregiverAt, isCertified, runningOrderOf, takenBy, tasksOf } from '../world/caregivers'
import { learningOf, progressOf, statusOf } from '../world/learning'

const serviceOf = (id: number | null | undefined) => ServiceType.fromId(id)?.label ?? ''

export const cgHome: Endpoint[] = [
  {
    method: 'GET', path: '/api/v1/main/cg/home', servers: ['cg'],
    answer({ store, me }): Wire<typeof CgMainHomeResponse> {
      const wallet = store.cgWallets[me.uuid]
      const [bill] = billsOf(store, me.uuid)
      const mine = learningOf(store, me.uuid).courses
      const courses = Object.entries(store.courses)
      const current = courses.find(([id]) => statusOf(mine[id]) === CourseStatus.inProgress)
      const last = takenBy(store, me.uuid).find(({ order }) => order.status !== OrderStatus.cancelled.id)
      return {
        onboarding_status: isCertified(store, me.uuid),
        task: {
          title: '待完成任务',
          desc: '完成以下任务并通过认证后，即可开始接单',
          list: Object.entries(tasksOf(store, me.uuid)).map(([task_id, completeness_score]) =>
            ({ task_id, task_name: taskNames[task_id], completeness_score })),
        },
        onging_course: current && {
          course_id: Number(current[0]),
          title: current[1].name,
          img_url: current[1].cover_url,
          completeness_score: progressOf(current[1], mine[current[0]]),
        },
        recommend_courses: courses.filter(([id, { category_id }]) => category_id === SERVICE && !mine[id]?.is_passed).slice(0, 3)
          .map(([id, { cover_url }]) => ({ course_id: Number(id), course_img_url: cover_url })),
        recent_order: last && {
          order_id: last.id,
          desc: serviceOf(last.order.news.service_type),
          address: last.order.news.service_address,
          date: last.order.taken_at,
        },
        my_wallet: wallet && {
          is_bind: wallet.accounts.length > 0,
          balance: wallet.balance.toFixed(2),
          recent_bill: bill && recentBill(bill),
        },
      }
    },
  },
  {
    method: 'GET', path: '/api/v1/orders/cg/check-order', servers: ['cg'],
    answer({ store, me }): Wire<typeof CgCheckOrderProgressResponse> | undefined {
      const running = runningOrderOf(store, me.uuid)
      return running && { order_id: running.id, service_name: serviceOf(running.order.news.service_type) }
    },
  },
  {
    method: 'GET', path: '/api/v1/main/cg/user', servers: ['cg'],
    answer({ store, me }): Wire<typeof CgMineResponse> {
      const { name, avatar } = store.cgProfiles[me.uuid] ?? {}
      const { signature, cg_level, star } = caregiverAt(store, me.uuid)
      return { name, signature, avatar, cg_level, star }
    },
  },
]
