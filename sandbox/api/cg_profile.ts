import type { Wire } from '@/core/wire/record'
import type { CgMyLevelResponse, CgQualificationResponse, CgUserInfoResponse } from '@/data/cg/profile/cg_user_records'
import { CgLevelStatus, CgQualificationStatus } from '@/domain/cg_level'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import { regionWithChildren } from '../scene/regions'
import { caregiverAt, changeCgProfile } from '../world/caregivers'
import { learningOf, TOP_LEVEL } from '../world/learning'
import { filesOf, keepPicture } from '../world/uploads'

const nameOf = (region: number | null | undefined) => regionWithChildren(region ?? 0)?.name

const QUALIFICATION = '/api/v1/onboarding/cg/qualification'

export const cgProfile: Endpoint[] = [
  {
    method: 'GET', path: '/api/v1/profile/cg/user/info', servers: ['cg'], bare: true,
    answer({ store, me }): Wire<typeof CgUserInfoResponse> {
      const profile = store.cgProfiles[me.uuid] ?? {}
      const { serving_city_ids = [], service_ids = [] } = profile
      return {
        user: {
          ...profile,
          phone: me.phone.replace('+86', ''),
          height_cm: profile.height_cm?.toString(),
          weight_kg: profile.weight_kg?.toString(),
          province_name: nameOf(profile.province_id),
          city_name: nameOf(profile.city_id),
          district_name: nameOf(profile.district_id),
          detail_address: profile.address_detail,
        },
        information: { ...profile, avatar_image_url: profile.avatar },
        preferred_cities: serving_city_ids.flatMap((id) => nameOf(id) ?? []),
        preferred_services: store.services
          .flatMap(({ id, name }) => (name && service_ids.includes(id ?? 0) ? name : [])),
      }
    },
  },
  {
    method: 'GET', path: '/api/v1/profile/cg/mine/level', servers: ['cg'],
    answer({ store, me }): Wire<typeof CgMyLevelResponse> {
      const reached = caregiverAt(store, me.uuid).cg_level ?? 0
      const isLearning = Object.keys(learningOf(store, me.uuid).courses).length > 0
      const statusOf = (level: number) => {
        if (level <= reached) return CgLevelStatus.completed
        if (level > Math.min(reached + 1, TOP_LEVEL)) return CgLevelStatus.notQualified
        return isLearning ? CgLevelStatus.inProgress : CgLevelStatus.notStarted
      }
      return {
        list: ['一级照护师', '二级照护师', '三级照护师', '专家照护师']
          .map((title, index) => ({ title, level_id: index + 1, status: statusOf(index + 1).id })),
      }
    },
  },
  {
    method: 'GET', path: QUALIFICATION, servers: ['cg'],
    answer({ store, me }): Wire<typeof CgQualificationResponse> {
      const { pending, notCertified } = CgQualificationStatus
      return { status: (store.cgProfiles[me.uuid]?.documents ? pending : notCertified).id }
    },
  },
  {
    method: 'POST', path: QUALIFICATION, servers: ['cg'], message: '提交成功',
    answer({ store, me, body }: Call<FormData>) {
      const documents = Object.fromEntries(['health_certificate', 'no_criminal_record', 'care_certificate']
        .map((kind) => [kind, filesOf(body, kind).map(({ name, size }) => ({ name, size }))]))
      if (Object.values(documents).some((photos) => photos.length === 0)) throw new Refusal('请先完成材料上传')
      changeCgProfile(store, me.uuid, { documents })
    },
  },
  {
    method: 'POST', path: '/api/v1/onboarding/cg/upload-avatar', servers: ['cg'], message: '上传成功',
    async answer({ space, store, me, body }: Call<FormData>) {
      const [picture] = filesOf(body, 'avatar_image')
      if (!picture) throw new Refusal('请选择图片')
      changeCgProfile(store, me.uuid, { avatar: await keepPicture(space, picture) })
    },
  },
]
