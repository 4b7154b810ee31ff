import type { Wire } from '@/core/wire/record'
import type { CrCheckOrderProgressResponse, CrHomeResponse, CrMineResponse } from '@/data/cr/home/cr_home_records'
import { OrderStatus } from '@/domain/order_status'
import { ServiceType } from '@/domain/service_type'

import type { Endpoint } from '../endpoint'
import type { Order } from '../scene/orders'
import { billsOf, recentBill } from '../world/bills'
import { ordersOf } from '../world/orders'
import { walletOf } from '../world/payments'

const serviceOf = ({ news }: Order) => ServiceType.fromId(news.service_type)?.label ?? ''

export const crHome: Endpoint[] = [
  {
    method: 'GET', path: '/api/v1/user/main/cr/home', servers: ['cr'],
    answer({ store, me }): Wire<typeof CrHomeResponse> {
      const { background_image_url, my_health } = store.crHomes[me.uuid] ?? {}
      const orders = ordersOf(store, 'cr', me.uuid)
      const [{ id, order } = {}] = orders
      const wallet = walletOf(store, me.uuid)
      const [bill] = billsOf(store, me.uuid)
      return {
        background_image_url,
        my_health,
        my_wallet: {
          is_bind: true,
          balance: wallet.balance.toFixed(2),
          recent_bill: bill && recentBill(bill),
        },
        service: {
          list: store.services.map(({ id, name, short_description, image_url }) =>
            ({ id, title: name, content: short_description, image_url })),
        },
        recent_order: order && {
          id: String(id),
          type: order.news.service_type,
          desc: serviceOf(order),
          address: order.news.service_address,
          date: order.created_at,
          status: OrderStatus.fromType(order.status)?.displayName,
          status_id: order.status,
        },
      }
    },
  },
  {
    method: 'GET', path: '/api/v1/orders/cr/order/check-order', servers: ['cr'],
    answer({ store, me }): Wire<typeof CrCheckOrderProgressResponse> {
      const running = ordersOf(store, 'cr', me.uuid).find(({ order }) => order.status === OrderStatus.inProgress.id)
      return running ? { order_id: running.id, order_name: serviceOf(running.order) } : { order_id: 0, order_name: '' }
    },
  },
  {
    method: 'GET', path: '/api/v1/user/main/cr/user', servers: ['cr'],
    answer({ store, me }): Wire<typeof CrMineResponse> {
      const { name, avatar } = store.crProfiles[me.uuid] ?? {}
      const { signature } = store.crHomes[me.uuid] ?? {}
      const { level, valid_until } = store.memberships[me.uuid] ?? {}
      return { name, avatar, signature, membership: level ? `${level}，有效期至 ${valid_until}` : '开通会员，享专属优惠' }
    },
  },
]
