import type { Wire } from '@/core/wire/record'
import type { CrHomeResponse, CrMineResponse } from '@/data/cr/home/cr_home_records'

import { careReceiver } from './accounts'
import { daysAgo } from './dates'

/** What the platform keeps of a care receiver for the first and the last tab, besides profile and orders. */
export type CrHome =
  & Pick<Wire<typeof CrHomeResponse>, 'background_image_url' | 'my_health' | 'my_wallet'>
  & Pick<Wire<typeof CrMineResponse>, 'signature' | 'membership'>

/** By uuid. */
export const crHomes: Record<string, CrHome> = {
  [careReceiver.uuid]: {
    signature: '平安喜乐，天天向上',
    membership: `银卡会员，有效期至 ${daysAgo(-200).slice(0, 10)}`,
    my_health: {
      title: '近期身体状况平稳',
      tips: ['按时服用降压药，早晚各测一次血压', '天气转凉，外出请加一件外套'],
    },
    my_wallet: {
      is_bind: true,
      balance: '1286.50',
      recent_bill: { service_type: 1, service_desc: '陪诊就医', service_cost: 298, date: daysAgo(3, '11:40:00') },
    },
  },
}
