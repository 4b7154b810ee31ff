import type { Wire } from '@/core/wire/record'
import type { CgOrderSetting } from '@/data/cg/order/cg_order_setting_records'
import type { CgMineResponse } from '@/data/cg/profile/cg_user_records'
import { ServiceType } from '@/domain/service_type'

import { caregiver, newCaregiver } from './accounts'

/** What the platform keeps of a caregiver, besides account, profile and orders. */
export interface Caregiver extends Omit<Wire<typeof CgMineResponse>, 'name' | 'avatar'> {
  /** What care receivers have said, in a word or two. */
  praise?: string[]
  /**
   * How far tasks are done, in percent, by their ids. This overrides what the profile and the courses give. A caregiver
   * is certified once all tasks are done.
   */
  tasks: Record<string, number>
  /** Whether the caregiver takes orders at the moment. */
  accepting: boolean
  orderSettings: Wire<typeof CgOrderSetting>[]
}

export const taskNames: Record<string, string> = { 1: '完善个人资料', 2: '完成照护基础课程', 3: '填写服务意向' }

const orderSettings: Caregiver['orderSettings'] = [
  {
    setting_id: 1, ui_type: 1, title: '服务类型', description: '请选择您愿意提供的服务，可多选', note: '术后照护需要二级照护师资格',
    items: ServiceType.values.map(({ id, name, label, isForDays }) =>
      ({ item_id: 10 + id, name: label, select_state: !isForDays, enable: name !== 'postoperativeCare' })),
  },
  {
    setting_id: 2, ui_type: 2, title: '接单距离',
    items: [
      { item_id: 21, name: '3 公里以内', select_state: false, enable: true },
      { item_id: 22, name: '10 公里以内', select_state: true, enable: true },
      { item_id: 23, name: '不限距离', select_state: false, enable: true },
    ],
  },
]

/** A caregiver who has just signed up. */
export const beginner: Caregiver = {
  cg_level: 0,
  tasks: {},
  accepting: false,
  orderSettings,
}

/** By uuid. */
export const caregivers: Record<string, Caregiver> = {
  [caregiver.uuid]: {
    signature: '用心照护，像对自己的家人',
    cg_level: 1,
    star: 4.8,
    praise: ['耐心细致', '准时', '善于沟通'],
    tasks: {},
    accepting: false,
    orderSettings,
  },
  [newCaregiver.uuid]: { ...beginner, signature: '刚刚加入，正在学习' },
}
