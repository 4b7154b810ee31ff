import type { Wire } from '@/core/wire/record'
import type { CrUserInfoResponse } from '@/data/cr/profile/cr_profile_records'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import { regionWithChildren } from '../scene/regions'
import { changeCrProfile } from '../world/care_receivers'
import { filesOf, keepPicture } from '../world/uploads'

const textOf = (value: number | null | undefined) => value?.toString()

export const crProfile: Endpoint[] = [
  {
    method: 'GET', path: '/api/v1/user/profile/cr/info', servers: ['cr'],
    answer({ store, me }): Wire<typeof CrUserInfoResponse> {
      const { height, weight, address_detail, city_id, province_id, district_id, avatar, ...rest } =
        store.crProfiles[me.uuid] ?? {}
      return {
        user: {
          ...rest,
          phone: me.phone.replace('+86', ''),
          height_cm: height,
          weight_kg: weight,
          city_id: textOf(city_id ?? province_id),
          city_name: regionWithChildren(district_id ?? city_id ?? 0)?.full_name,
          detail_address: address_detail,
          register_status: String(me.registeredAs.includes('cr')),
        },
        information: { avatar_image_url: avatar },
      }
    },
  },
  {
    method: 'POST', path: '/api/v1/register/profile/onboarding/cr/upload-avatar', servers: ['cr'], message: '上传成功',
    async answer({ space, store, me, body }: Call<FormData>) {
      const [picture] = filesOf(body, 'avatar_image')
      if (!picture) throw new Refusal('请选择图片')
      changeCrProfile(store, me, { avatar: await keepPicture(space, picture) })
    },
  },
]
