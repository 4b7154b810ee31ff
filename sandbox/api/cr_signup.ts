import type { Wire } from '@/core/wire/record'
import type { CrPromotionalCodeRequest } from '@/data/cr/signup/cr_signup_records'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import type { CrProfile } from '../scene/cr_profiles'
import { changeCrProfile } from '../world/care_receivers'

export const crSignup: Endpoint[] = [
  {
    method: 'POST', path: '/api/v1/register/profile/cr/basic-info', servers: ['cr'], message: '保存成功',
    answer: ({ store, me, body }: Call<CrProfile>) => changeCrProfile(store, me, body),
  },
  {
    method: 'POST', path: '/api/v1/register/profile/cr/promotional-verify', servers: ['cr'], message: '推广码有效',
    answer({ store, body }: Call<Wire<typeof CrPromotionalCodeRequest>>) {
      if (!store.promotionalCodes.includes(body.promotional_code)) throw new Refusal('推广码无效，请核对后重新输入')
    },
  },
]
