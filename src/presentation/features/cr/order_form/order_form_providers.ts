import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { same } from '@/core/utils/same'
import { crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import { servingCityRepositoryProvider } from '@/data/share/serving_city/serving_city_repository'
import { shareUploadRepositoryProvider } from '@/data/share/upload/share_upload_repository'
import type { RouteArgs } from '@/presentation/routes'
import { uuidProvider } from '@/session/auth_provider'

import { CrPlaceOrderNotifier } from './cr_place_order_notifier'
import { discounted } from './order_body'

/** What the server offers for the service of this form, and the people for whom it can be booked. */
export const orderInfoProvider = notifierProvider((ref, { serviceId }: RouteArgs<'cr_order_place'>) => {
  const repository = ref.watch(crOrderRepositoryProvider)
  return new LoadNotifier(() => repository.getOrderInfo(serviceId))
}, { autoDispose: true })

/** The cities that are served. Until they are loaded, the form can't tell whether a caregiver comes to an address. */
export const servingCitiesProvider = notifierProvider((ref) => {
  const repository = ref.watch(servingCityRepositoryProvider)
  const uuid = ref.watch(uuidProvider)
  return new LoadNotifier(async () => (await repository.getCityList(uuid, '加载中...')).servingCities ?? [])
}, { autoDispose: true })

export const crPlaceOrderProvider = notifierProvider((ref) => {
  const form = new CrPlaceOrderNotifier(ref.watch(crOrderRepositoryProvider), ref.watch(shareUploadRepositoryProvider))
  ref.listen(orderInfoProvider, ({ data }, { data: before }) => {
    if (data && data !== before) form.onServiceInfo(data)
  })
  return form
}, { autoDispose: true })

/** The price of the confirmed order. `order` is that order, and `sent` is the same with its discount, as it is submitted. */
export const feeDetailsProvider = notifierProvider((ref) => {
  const repository = ref.watch(crOrderRepositoryProvider)
  const price = new LoadNotifier(async () => {
    const order = ref.scope.read(crPlaceOrderProvider).pricedOrder
    if (!order) return null
    const full = await repository.getOrderFeeDetails(discounted(order, 0))
    const sent = discounted(order, full.totalPrice)
    const price = sent.priceRelatedInfo.discountUsed ? await repository.getOrderFeeDetails(sent) : full
    return { order, sent, discount: full.totalPrice - price.totalPrice, ...price }
  })
  ref.listen(crPlaceOrderProvider, ({ pricedOrder }, before) => {
    if (!same(pricedOrder, before.pricedOrder)) void price.load()
  })
  if (ref.read(crPlaceOrderProvider).pricedOrder) void price.load()
  return price
}, { autoDispose: true })
