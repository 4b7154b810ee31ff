import type { Wire } from '@/core/wire/record'
import type {
  CrMembershipAnnualFeeResponse, CrMembershipInfoResponse, CrMyMembershipResponse,
} from '@/data/cr/membership/cr_membership_records'
import type { CrExecutePaymentResponse, CrMembershipExecutePaymentRequest } from '@/data/share/pay/pay_records'
import { MembershipBenefit, MembershipType, MoreBenefit } from '@/domain/membership'
import { ServiceType } from '@/domain/service_type'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import { membershipLevels } from '../scene/membership_levels'
import { checkCoupon, checkLevel, join, membershipLevelOf } from '../world/memberships'
import { charge } from '../world/payments'

const MEMBERSHIP = '/api/v1/cr/user/membership'

const nameOf = (level: number) => MembershipType.getMembership(level)?.label

function benefits({ store, me }: Call): Wire<typeof CrMyMembershipResponse>['list'] {
  const level = membershipLevels[membershipLevelOf(store, me.uuid)]
  const { checkup_accompany_remaining, home_visit_remaining } = store.memberships[me.uuid] ?? {}
  const { recommend, healthRecord, orderDiscount, familyMember, freeCheckUpAccompany, freeMedicalAccompany, more } = MembershipBenefit
  const card = ({ id, label }: MembershipBenefit, rest: object) => ({ type: id, label, ...rest })
  if (!level) return []
  return [
    card(recommend, {
      title: '推荐好友，双方都有折扣', content: '好友注册时填写您的推广码，双方各得 20 元下单折扣',
      recommend_code: `QH${me.phone.slice(-6)}`, recommend_count: 3,
    }),
    card(healthRecord, {
      title: '就诊记录随身带', content: '把报告和处方拍下来，家人和照护师都能看明白',
      upload_volume: Number.isFinite(level.records) ? `最多可保存 ${level.records} 份` : '不限份数', btn_text: '查看健康记录',
    }),
    ...(level.price ? [
      card(orderDiscount, { title: '全部服务享会员价', content: '下单时自动减免，无需领取', btn_text: '立即下单' }),
      card(freeCheckUpAccompany, {
        title: '体检有人陪', content: '照护师全程陪同体检，代取报告', btn_text: '立即预约',
        remain_count: checkup_accompany_remaining, service_id: ServiceType.accompanyMedical.id,
      }),
      card(freeMedicalAccompany, {
        title: '免费上门检查', content: '照护师上门了解情况，需要时陪同就医', btn_text: '立即预约',
        remain_count: home_visit_remaining, service_id: ServiceType.homeVisitCheckup.id,
      }),
    ] : []),
    card(familyMember, { title: `可添加 ${level.family} 位家庭成员`, content: '为家人下单，共享健康记录', btn_text: '管理家庭成员' }),
    card(more, {
      list: [
        { type: MoreBenefit.setEmergencyContact.id, title: '设置紧急联系人', content: '遇到紧急情况时，我们会第一时间联系', btn_text: '去设置' },
        { type: MoreBenefit.orderAssistant.id, title: '智能下单助手', content: '说一句话就能下单', btn_text: '去看看' },
        { type: MoreBenefit.holidayCare.id, title: '节日关怀', subtitle: '重要的日子，我们也在', content: '春节、重阳节为您送上问候', btn_text: '去看看' },
      ],
    }),
  ]
}

export const crMembership: Endpoint[] = [
  {
    method: 'GET', path: `${MEMBERSHIP}/info`, servers: ['cr'],
    answer: ({ store, me }): Wire<typeof CrMembershipInfoResponse> => ({
      current_membership: membershipLevelOf(store, me.uuid) || undefined,
      list: Object.entries(membershipLevels).map(([id, { price, currentPrice, benefits }]) =>
        ({ type: Number(id), desc: nameOf(Number(id)), original_price: price, promotional_price: currentPrice, benefits })),
    }),
  },
  {
    method: 'GET', path: '/api/v1/cr/user/my_membership', servers: ['cr'],
    answer(call): Wire<typeof CrMyMembershipResponse> {
      const level = membershipLevelOf(call.store, call.me.uuid)
      return { membership: level ? { type: level, name: nameOf(level) } : undefined, list: benefits(call) }
    },
  },
  {
    method: 'GET', path: `${MEMBERSHIP}/annual_fee`, servers: ['cr'],
    answer({ query }): Wire<typeof CrMembershipAnnualFeeResponse> {
      const level = membershipLevels[query.id ?? '']
      if (!level) throw new Refusal('会员等级不存在')
      return {
        type: Number(query.id), desc: nameOf(Number(query.id)),
        original_price: String(level.price), promotional_price: String(level.currentPrice),
      }
    },
  },
  {
    method: 'POST', path: `${MEMBERSHIP}/coupon-verify`, servers: ['cr'],
    answer: ({ store, me, query }) => void checkCoupon(store, me.uuid, query.coupon_code ?? ''),
  },
  {
    method: 'POST', path: `${MEMBERSHIP}/execute-payment`, servers: ['cr'],
    answer({ store, me, body }: Call<Wire<typeof CrMembershipExecutePaymentRequest>>): Wire<typeof CrExecutePaymentResponse> {
      const { id, coupon_code, payment_id } = body
      checkLevel(store, me.uuid, id)
      if (coupon_code && checkCoupon(store, me.uuid, coupon_code) !== id) throw new Refusal('该优惠券不适用于此会员')
      const amount = coupon_code ? 0 : membershipLevels[id]!.currentPrice
      if (Number(body.amount) !== amount) throw new Refusal('会员价格已更新，请返回后重新购买')
      if (amount) {
        return charge(store, { kind: 'membership', id, uuid: me.uuid, amount, subject: '会员购买', payment_id }, body.password ?? undefined)
      }
      join(store, me.uuid, id)
      if (coupon_code) store.coupons[coupon_code]?.usedBy.push(me.uuid)
      return { amount, message: '支付成功' }
    },
  },
]
