import type { Wire } from '@/core/wire/record'
import type {
  CgBindCompanyCodeResponse, CgGroupBindRequest, CgSignupIdImageResponse,
} from '@/data/cg/signup/cg_signup_records'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import type { CgProfile } from '../scene/cg_profiles'
import type { Store } from '../space'
import { changeCgProfile } from '../world/caregivers'
import { registerByPreference } from '../world/learning'
import { filesOf } from '../world/uploads'

const PROFILE = '/api/v1/register/profile/cg'

function checkCompany({ companyCodes }: Store, code: string | undefined) {
  if (!companyCodes.includes(code ?? '')) throw new Refusal('企业代码无效，请核对后重新输入')
}

export const cgSignup: Endpoint[] = [
  ...['basic-info', 'evaluation-info', 'preferences-info'].map((part): Endpoint => ({
    method: 'POST', path: `${PROFILE}/${part}`, servers: ['cg'], message: '保存成功',
    answer({ store, me, body }: Call<CgProfile>) {
      changeCgProfile(store, me.uuid, body)
      if (body.service_ids) registerByPreference(store, me.uuid)
    },
  })),
  {
    method: 'POST', path: `${PROFILE}/upload-id-images`, servers: ['cg'], message: '上传成功',
    answer({ store, me, body }: Call<FormData>): Wire<typeof CgSignupIdImageResponse> {
      const [front, back] = ['front_image', 'back_image'].flatMap((side) => filesOf(body, side))
      if (!front || !back) throw new Refusal('请上传身份证正反面照片')
      const photoOf = ({ name, size }: File) => ({ name, size })
      changeCgProfile(store, me.uuid, { id_images: { front: photoOf(front), back: photoOf(back) } })
      return { message: '上传成功', register_status: me.registeredAs.includes('cg') }
    },
  },
  {
    method: 'GET', path: '/api/v1/company/code/validate', servers: ['cg'], message: '企业代码有效',
    answer: ({ store, query }) => checkCompany(store, query.company_code),
  },
  {
    method: 'POST', path: '/api/v1/company/bind', servers: ['cg'], message: '绑定成功',
    answer({ store, me, body: { company_code } }: Call<Wire<typeof CgGroupBindRequest>>) {
      checkCompany(store, company_code)
      changeCgProfile(store, me.uuid, { company_code })
    },
  },
  {
    method: 'GET', path: '/api/v1/bind/codes', servers: ['cg'],
    answer: ({ store, me }): Wire<typeof CgBindCompanyCodeResponse> =>
      ({ company_code: store.cgProfiles[me.uuid]?.company_code }),
  },
]
