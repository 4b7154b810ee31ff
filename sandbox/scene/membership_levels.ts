/** What each level of membership gives; the id is that of a `MembershipType`. */
export interface MembershipLevel {
  price: number
  currentPrice: number
  benefits: string[]
  freeCheckups: number
  freeVisits: number
  /** How many health records and family members the level allows. */
  records: number
  family: number
}

export const membershipLevels: Record<string, MembershipLevel> = {
  1: {
    price: 0, currentPrice: 0, freeCheckups: 0, freeVisits: 0, records: 10, family: 1,
    benefits: ['预约所有照护服务', '健康记录保存 10 份', '可添加 1 位家庭成员', '智能助手答疑'],
  },
  2: {
    price: 299, currentPrice: 199, freeCheckups: 1, freeVisits: 1, records: 50, family: 3,
    benefits: ['全部服务享会员价', '每年 1 次免费体检陪同', '每年 1 次免费上门检查', '健康记录保存 50 份', '可添加 3 位家庭成员'],
  },
  3: {
    price: 899, currentPrice: 699, freeCheckups: 2, freeVisits: 4, records: Infinity, family: 6,
    benefits: ['全部服务享会员价', '每年 2 次免费体检陪同', '每年 4 次免费上门检查', '健康记录不限份数', '可添加 6 位家庭成员', '节日关怀'],
  },
}

/** By code. */
export const coupons: Record<string, { level: number; usedBy: string[] }> = { VIP2025: { level: 2, usedBy: [] } }
