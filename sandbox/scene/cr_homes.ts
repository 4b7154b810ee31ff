import type { Wire } from '@/core/wire/record'
import type { CrHomeResponse, CrMineResponse } from '@/data/cr/home/cr_home_records'

import { careReceiver } from './accounts'

/** What the platform keeps of a care receiver for the first and the last tab, besides profile, orders and wallet. */
export type CrHome =
  & Pick<Wire<typeof CrHomeResponse>, 'background_image_url' | 'my_health'>
  & Pick<Wire<typeof CrMineResponse>, 'signature'>

/** By uuid. */
export const crHomes: Record<string, CrHome> = {
  [careReceiver.uuid]: {
    signature: '平安喜乐，天天向上',
    my_health: {
      title: '近期身体状况平稳',
      tips: ['按时服用降压药，早晚各测一次血压', '天气转凉，外出请加一件外套'],
    },
  },
}
