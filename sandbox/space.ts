import type { IncomingHttpHeaders } from 'node:http'

import type { Wire } from '@/core/wire/record'
import type { ContactUsRequest } from '@/data/share/contact/contact_records'
import type { SdkPosition } from '@/data/share/map/map_records'
import type { PaymentMethod } from '@/data/share/pay/pay_records'
import type { ServiceItem } from '@/data/share/service/service_records'
import type { CityItem } from '@/data/share/serving_city/serving_city_records'
import type { ShareUpdateResponse } from '@/data/share/version/version_records'

import type { Account } from './scene/accounts'
import type { Bill } from './scene/bills'
import type { Caregiver } from './scene/caregivers'
import type { CgProfile } from './scene/cg_profiles'
import type { Course, Learning } from './scene/courses'
import type { CrHome } from './scene/cr_homes'
import type { CrProfile } from './scene/cr_profiles'
import type { Hospital } from './scene/hospitals'
import type { MedicalRecord } from './scene/medical_records'
import type { coupons } from './scene/membership_levels'
import type { Messages } from './scene/notifications'
import type { OrderOptions } from './scene/order_options'
import type { Order } from './scene/orders'
import type { People } from './scene/people'
import type { Term } from './scene/terms'
import type { cgWallets, Membership, payoutKinds, Trade, Wallet } from './scene/wallets'

/** The app's two API servers, and `web`: the app's own address, for pictures, pages and the sandbox's controls. */
export type Server = 'cg' | 'cr' | 'web'

/** What both servers know: plain data, so that it can be read and changed as JSON. */
export interface Store {
  /** By uuid. */
  accounts: Record<string, Account>
  /** By uuid. */
  crProfiles: Record<string, CrProfile>
  /** By uuid. */
  crHomes: Record<string, CrHome>
  /** By uuid. */
  caregivers: Record<string, Caregiver>
  /** By uuid. */
  cgProfiles: Record<string, CgProfile>
  /** By id. */
  courses: Record<string, Course>
  /** By uuid. */
  learning: Record<string, Learning>
  notifications: Messages
  promotionalCodes: string[]
  /** The codes of partner companies. */
  companyCodes: string[]
  services: Wire<typeof ServiceItem>[]
  terms: Term[]
  servingCities: Wire<typeof CityItem>[]
  /** The answer of the version check. */
  update: Wire<typeof ShareUpdateResponse>
  contactMessages: Wire<typeof ContactUsRequest>[]
  /** By order id. */
  orders: Record<string, Order>
  orderOptions: Record<string, OrderOptions>
  hospitals: Record<string, Hospital>
  people: People
  /** Photos of documents that come with orders, by the ids in an order's `report_ids`. */
  materials: Record<string, { cr: string; url: string }>
  /** By uuid. */
  wallets: Record<string, Wallet>
  cgWallets: typeof cgWallets
  payoutKinds: typeof payoutKinds
  /** By the id of the bill. */
  bills: Record<string, Bill>
  /** By uuid. */
  memberships: Record<string, Membership>
  coupons: typeof coupons
  /** By id. */
  medicalRecords: Record<string, MedicalRecord>
  /** By the trade's number, which the order string for Alipay contains. */
  trades: Record<string, Trade>
  paymentMethods: Wire<typeof PaymentMethod>[]
  /** The person whose push messages a phone gets, by the phone's registration id. */
  devices: Record<string, { uuid: string; role: string }>
  /** Types of push messages that get lost on their way, once each. */
  lostPushes: string[]
  /** Where the device is that runs the app. */
  position: Wire<typeof SdkPosition>
}

/** What the next matching calls meet instead of their usual answer. */
export interface Rule {
  /** The path of an endpoint, such as `/api/v1/services/:id`, or one address, such as `/api/v1/services/3`. */
  path: string
  method?: string
  /** 1 when absent. */
  times?: number
  /** The server refuses with this sentence. */
  refuse?: string
  /** The server refuses with this HTTP status. */
  status?: number
  /** Milliseconds before the server does anything. When only this is set, the usual answer follows. */
  delay?: number
  /** The connection breaks and nothing is carried out. */
  drop?: boolean
  /** The call is carried out, and the connection breaks before the answer. */
  lose?: boolean
}

/** One call as it came. `Space.requests` keeps it without tokens, passwords and codes. */
export interface Asked {
  server: Server
  method: string
  path: string
  query: Record<string, string>
  headers: IncomingHttpHeaders
  body: unknown
}

/** Everything that one test, or one developer, has to itself. */
export interface Space {
  store: Store
  rules: Rule[]
  requests: Asked[]
  /** Pictures that phones have sent, by their number. */
  uploads: { type: string; bytes: Buffer }[]
}
