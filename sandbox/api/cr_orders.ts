import type { Wire } from '@/core/wire/record'
import type { CrMyOrderResponse } from '@/data/cr/order/cr_my_order_records'
import { OrderStatus } from '@/domain/order_status'
import { ServiceType } from '@/domain/service_type'

import type { Endpoint } from '../endpoint'
import { fits, pageOf, serviceTypes } from '../world/history'
import { ordersOf } from '../world/orders'

export const crOrders: Endpoint[] = [
  {
    method: 'GET', path: '/api/v1/orders/cr/order/myorders', servers: ['cr'],
    answer({ store, me, query }): Wire<typeof CrMyOrderResponse> {
      const found = ordersOf(store, 'cr', me.uuid).filter(fits(query))
      return {
        total: found.length,
        orders: pageOf(found, query).map(({ id, order }) => ({
          order_id: id,
          cr_name: order.news.cr_name ?? '',
          service_name: ServiceType.fromId(order.form.service_id)?.label ?? '',
          cr_address: order.news.service_address,
          order_status: order.status,
          order_status_name: OrderStatus.fromType(order.status)?.displayName ?? '',
          payment_type: order.form.payment_type,
          created_at: order.created_at,
        })),
      }
    },
  },
  {
    method: 'GET', path: '/api/v1/orders/cr/get_service_type', servers: ['cr'], answer: ({ store }) => serviceTypes(store),
  },
  {
    method: 'GET', path: '/api/v1/orders/cg/get_service_type', servers: ['cg'], answer: ({ store }) => serviceTypes(store),
  },
]
