import type { Space, Store } from '../space'
import { fillBills } from '../world/bills'
import { accounts } from './accounts'
import { caregivers } from './caregivers'
import { cgProfiles } from './cg_profiles'
import { courses, learning } from './courses'
import { crHomes } from './cr_homes'
import { crProfiles } from './cr_profiles'
import { fillHistory } from './history'
import { hospitals } from './hospitals'
import { fillMarket } from './market'
import { medicalRecords } from './medical_records'
import { coupons } from './membership_levels'
import { notifications } from './notifications'
import { orderOptions } from './order_options'
import { orders } from './orders'
import { people } from './people'
import { servingCities } from './regions'
import { services } from './services'
import { terms } from './terms'
import { cgWallets, memberships, payoutKinds, wallets } from './wallets'

/** Where every space begins. */
const scene: Store = {
  accounts,
  crProfiles,
  crHomes,
  caregivers,
  cgProfiles,
  courses,
  learning,
  notifications,
  promotionalCodes: ['CARE2025'],
  companyCodes: ['PARTNER2025'],
  services,
  terms,
  servingCities,
  update: { has_update: false },
  contactMessages: [],
  orders,
  orderOptions,
  hospitals,
  people,
  materials: {},
  wallets,
  cgWallets,
  payoutKinds,
  bills: {},
  memberships,
  coupons,
  medicalRecords,
  trades: {},
  paymentMethods: [
    { id: 1, type: 3, name: '钱包', need_password: true },
    { id: 2, type: 2, name: '支付宝', need_password: false },
  ],
  devices: {},
  lostPushes: [],
  position: { latitude: 32.067, longitude: 118.77 },
}

export function newSpace(): Space {
  const store = structuredClone(scene)
  fillHistory(store)
  fillBills(store)
  fillMarket(store)
  return { store, rules: [], requests: [], uploads: [] }
}
