import type { Wire } from '@/core/wire/record'
import type { NotificationMessageBean } from '@/data/share/notification/notification_records'

import { caregiver, careReceiver } from './accounts'
import { daysAgo } from './dates'

/** By uuid, the newest first. */
export type Messages = Record<string, Wire<typeof NotificationMessageBean>[]>

export const notifications: Messages = {
  [careReceiver.uuid]: [
    {
      id: 4, type: 'activity', title: '社区健康讲座报名开始', brief: '如何在家预防跌倒，专家现场答疑',
      content: '每周六上午 9:30，在各区社区服务中心举办。\n讲座免费，名额有限，请提前在服务页面预约，或请家人代为报名。行动不便的长辈可以观看直播。',
      image: '/pictures/recovery.svg', date: daysAgo(1), is_read: false,
    },
    {
      id: 3, type: 'order', title: '您的陪诊服务已完成', brief: '感谢您的信任，欢迎为照护师评分',
      content: '医嘱、用药说明和复诊时间已整理在订单详情中。', date: daysAgo(3, '11:45:00'), is_read: true,
    },
    {
      id: 2, type: 'service', title: '新服务上线：上门检查', brief: '在家量血压、测血糖、做心电图',
      image: '/pictures/checkup.svg', date: daysAgo(11, '08:30:00'), is_read: true,
    },
    {
      id: 1, type: 'system', title: '欢迎来到晴禾康居', brief: '从预约第一次服务开始', date: daysAgo(46, '10:00:00'), is_read: true,
    },
  ],
  [caregiver.uuid]: [
    {
      id: 12, type: 'order', title: '冬季接单提醒', brief: '上门前请先电话确认，路滑注意安全',
      content: '气温下降，老人容易着凉。洗浴类服务请先调好室温再开始，结束后等老人身体干透再离开浴室。', date: daysAgo(2, '18:00:00'), is_read: false,
    },
    {
      id: 11, type: 'system', title: '您已通过一级照护师认证', brief: '现在可以开始接单了', date: daysAgo(30, '10:00:00'), is_read: true,
    },
  ],
}
