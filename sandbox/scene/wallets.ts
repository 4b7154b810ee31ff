import { caregiver, careReceiver, hashPassword, otherCareReceiver, relative } from './accounts'
import { daysAgo } from './dates'

export interface Wallet {
  balance: number
  /** What promotions have brought; an order may use it as a discount. */
  discount_balance: number
  /** Absent until the person has set a payment password. */
  paymentPasswordHash?: string
  passwordCheckedAt?: number
  /** The id of the method that pays by default: Alipay when absent. */
  default_method?: number
  /** What the last code by text message was sent for, and the number that the app got for the right code. */
  passwordChange?: { type: string; verification_id?: number }
}

/** By uuid. */
export const wallets: Record<string, Wallet> = {
  [careReceiver.uuid]: {
    balance: 1286.5,
    discount_balance: 50,
    default_method: 1,
    paymentPasswordHash: hashPassword('246810', careReceiver.uuid),
  },
  [otherCareReceiver.uuid]: {
    balance: 3000,
    discount_balance: 0,
    default_method: 1,
    paymentPasswordHash: hashPassword('246810', otherCareReceiver.uuid),
  },
}

/** Where a caregiver's money can go; type 2 is bound in Alipay. */
interface PayoutAccount {
  id: number
  type: number
  name: string
  icon_url: string
  description: string
  arrival_time: string
  default: boolean
}

export interface CgWallet {
  balance: number
  accounts: PayoutAccount[]
  /** The last time that the caregiver was sent to Alipay to bind an account. */
  authorization?: { state: string; isAgreed: boolean }
}

/** By the uuid of the caregiver. */
export const cgWallets: Record<string, CgWallet> = {
  [caregiver.uuid]: {
    balance: 860.4,
    accounts: [
      {
        id: 1, type: 2, name: '支付宝', icon_url: '/pictures/alipay_account.svg', default: true,
        description: '提现金额将转入您授权的支付宝账户', arrival_time: '1个工作日',
      },
      {
        id: 2, type: 4, name: '银行卡（尾号6688）', icon_url: '/pictures/bank_account.svg', default: false,
        description: '提现金额将转入您名下尾号为6688的银行卡', arrival_time: '1-3个工作日',
      },
    ],
  },
}

/** The kinds of accounts that caregivers can add. */
export const payoutKinds = [{ name: '支付宝', type: 2, icon_url: '/pictures/alipay_account.svg' }]

export interface Membership {
  /** The label of a `MembershipType`; two of the three levels pay the price for members. */
  level: string
  valid_until: string
  /** Free services that are left. */
  checkup_accompany_remaining: number
  home_visit_remaining: number
}

/** By uuid. */
export const memberships: Record<string, Membership> = {
  [careReceiver.uuid]: {
    level: '高级会员',
    valid_until: daysAgo(-200).slice(0, 10),
    checkup_accompany_remaining: 1,
    home_visit_remaining: 1,
  },
  [relative.uuid]: {
    level: '初级会员', valid_until: daysAgo(-90).slice(0, 10), checkup_accompany_remaining: 0, home_visit_remaining: 0,
  },
}

/** A payment that the person makes in Alipay. */
export interface Trade {
  uuid: string
  amount: number
  /** What Alipay shows beside the amount. */
  subject: string
  payment_id: number
  /** What is paid for, by its id; `world/payments.ts` tells what follows. */
  kind: 'order' | 'consent' | 'recharge' | 'membership'
  id: number
  status: 'open' | 'paid'
}
