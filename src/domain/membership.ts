import { enumeration, type MemberOf } from './enumeration'

/** A free service that a member may use for an order. */
export const BenefitType = enumeration({
  checkupAccompany: { id: 1, label: '体检陪同' },
  homeVisitCheckup: { id: 2, label: '上门检查' },
}, (find) => ({ fromId: find('id') }))
export type BenefitType = MemberOf<typeof BenefitType>

export const MembershipType = enumeration({
  basic: { id: 1, label: '初级会员', paysMembersPrice: false },
  junior: { id: 2, label: '高级会员', paysMembersPrice: true },
  senior: { id: 3, label: '钻石会员', paysMembersPrice: true },
}, (find) => ({ getMembership: find('id'), fromLabel: find('label') }))
export type MembershipType = MemberOf<typeof MembershipType>

/** The cards of the membership page. */
export const MembershipBenefit = enumeration({
  recommend: { id: 1, label: '推广送下单折扣' },
  healthRecord: { id: 2, label: '健康记录' },
  orderDiscount: { id: 3, label: '下单折扣' },
  more: { id: 4, label: '更多福利' },
  familyMember: { id: 5, label: '家庭成员' },
  freeCheckUpAccompany: { id: 6, label: '免费体检陪同' },
  freeMedicalAccompany: { id: 7, label: '免费上门查看或陪诊就医' },
}, (find) => ({ getBenefit: find('id') }))
export type MembershipBenefit = MemberOf<typeof MembershipBenefit>

/** The entries behind `MembershipBenefit.more`; the server names one by its id, its title or both. */
export const MoreBenefit = enumeration({
  setEmergencyContact: { id: 0, title: '设置紧急联系人' },
  orderAssistant: { id: 1, title: '下单助手' },
  freeSendHome: { id: 2, title: '免费接送回家' },
  holidayCare: { id: 3, title: '节日关怀' },
}, (_, values) => ({
  getMoreBenefit: (id: number | null, title: string | null) =>
    values.find((benefit) => benefit.id === id || benefit.title === title) ?? null,
}))
export type MoreBenefit = MemberOf<typeof MoreBenefit>
