import { calculateDateDays } from '@/core/utils/date_utils'
import { addMinutes } from '@/core/utils/time_utils'
import type { CrOrderSubmitRequest, SubmitOption } from '@/data/cr/order/cr_order_form_records'
import { BenefitType, MembershipType } from '@/domain/membership'
import { TransportationHomeType } from '@/domain/order_options'
import { isForDays, ServiceType } from '@/domain/service_type'

import type { CrPlaceOrderState } from './cr_place_order_state'
import { sectionsOf } from './order_sections'
import { addressOf } from './service_address'

/** The ids of the answer "医院" to the question where the service takes place. Each of two services has its own. */
const HOSPITAL_PLACES: readonly (number | null)[] = [47, 49]
export const IMMEDIATE = 1
export const APPOINTMENT = 2

/** Only what is still offered, in the order in which it was chosen. */
const chosen = <T>(ids: readonly number[] | null | undefined, offers: readonly T[] | null | undefined, idOf: (offer: T) => number) =>
  (ids ?? []).flatMap((id) => offers?.find((offer) => idOf(offer) === id) ?? [])

/** The chosen length of the service each day, or the kind of a bath. At first, this is the first one in the list. */
export function periodOf({ serviceInfo, submitRequest }: CrPlaceOrderState) {
  const periods = serviceInfo?.dailyServicePeriods ?? []
  return periods.find(({ periodId }) => periodId === submitRequest.dailyServicePeriodIds?.periodId) ?? periods[0] ?? null
}

/** Whether every section has been confirmed at least once. */
export function isConfirmed({ serviceInfo, stepCompleteIndex }: CrPlaceOrderState) {
  const last = sectionsOf(serviceInfo).length
  return last > 0 && stepCompleteIndex >= last
}

export const paymentOf = ({ serviceInfo, submitRequest }: CrPlaceOrderState) =>
  serviceInfo?.paymentOptions.find(({ paymentId }) => paymentId === submitRequest.paymentId) ?? null

export const startTypeOf = ({ serviceInfo, submitRequest }: CrPlaceOrderState) =>
  submitRequest.serviceStartTypeId ?? (isForDays(serviceInfo?.serviceId) ? APPOINTMENT : IMMEDIATE)

const placeOf = ({ serviceInfo, submitRequest }: CrPlaceOrderState) =>
  serviceInfo?.dailyServiceType?.find(({ typeId }) => typeId === submitRequest.dailyServiceTypeId)?.typeId ?? null

/** Whether the caregiver comes to a hospital instead of a home. */
export const isInHospital = (state: CrPlaceOrderState) => HOSPITAL_PLACES.includes(placeOf(state))

/** A free check-up at home is always used; a free accompaniment only when the person wants it. */
const isFreeVisit = ({ serviceInfo }: CrPlaceOrderState) =>
  ServiceType.fromId(serviceInfo?.serviceId)?.benefit === BenefitType.homeVisitCheckup && (serviceInfo?.homeVisitRemaining ?? 0) > 0
const isFreeAccompaniment = ({ serviceInfo, submitRequest }: CrPlaceOrderState) =>
  Boolean(submitRequest.checkupAccompanyUsed) && (serviceInfo?.checkupAccompanyRemaining ?? 0) > 0
export const isFree = (state: CrPlaceOrderState) => isFreeVisit(state) || isFreeAccompaniment(state)

/** An immediate order has no date or time. The end of each day follows from its start and length. */
function timesOf(state: CrPlaceOrderState) {
  const isAppointment = startTypeOf(state) === APPOINTMENT
  const { serviceStartDate = null, serviceEndDate = null, dailyStartTime = null } = isAppointment ? state.submitRequest : {}
  const dailyHours = periodOf(state)?.periodHours ?? null
  return {
    serviceStartDate,
    serviceEndDate,
    serviceDays: serviceStartDate && serviceEndDate ? calculateDateDays(serviceStartDate, serviceEndDate) : null,
    dailyStartTime,
    dailyEndTime: dailyHours ? addMinutes(dailyStartTime, dailyHours * 60) : null,
    dailyHours,
    serviceStartDateTime: serviceStartDate && dailyStartTime ? `${serviceStartDate} ${dailyStartTime}` : null,
  }
}

/** A text that was typed counts, even if the person doesn't add it. */
const withTyped = (texts: readonly string[] | null | undefined, typed = '') =>
  (typed.trim() ? [...new Set([...texts ?? [], typed])] : texts)

const sum = (options: readonly SubmitOption[]) => options.reduce((total, { price }) => total + price, 0)

/**
 * The order as the form stands now. It is worked out anew from the choices each time, so that nothing stays in it that
 * belonged to an earlier choice.
 */
export function orderOf(state: CrPlaceOrderState): CrOrderSubmitRequest {
  const { serviceInfo: info, submitRequest: choices, selectedCr, hospitalSelected, usesDiscount } = state
  const times = timesOf(state)
  const period = periodOf(state)
  const payment = paymentOf(state)
  const ancillaries = chosen(choices.ancillaryOptionIds, info?.ancillaryOptions, ({ ancillaryId }) => ancillaryId)
  const care = chosen(choices.dailyCareOptionIds, info?.dailyCareOptions, ({ careId }) => careId)
  const activities = chosen(choices.dailyActivityOptionIds, info?.dailyActivityOptions, ({ activityId }) => activityId)

  const ancillaryOptions = ancillaries
    .flatMap(({ ancillaryId, price, needRequest }) => (needRequest ? [] : { id: ancillaryId, price }))
  const dailyCareOptions = care.map(({ careId, carePrice }) => ({ id: careId, price: carePrice }))
  const dailyActivityOptions = activities.map(({ activityId, activityPrice }) => ({ id: activityId, price: activityPrice }))
  const dailyServicePeriod = period ? [{ id: period.periodId, price: period.periodPrice }] : []

  const isMember = !isForDays(info?.serviceId) && (MembershipType.fromLabel(info?.membership)?.paysMembersPrice ?? false)
  const fullPrice = isForDays(info?.serviceId) ? 0 : isMember ? info?.membershipPrice : info?.price
  const servicePrice = isFree(state) ? 0 : fullPrice ?? 0
  const isFetched = choices.transportationHomeTypeId === TransportationHomeType.useService.id
  const transportationHomePrice = (isFetched && info?.transportationHome?.price) || 0
  const perDay = sum([...dailyCareOptions, ...dailyActivityOptions, ...dailyServicePeriod])
  const totalPrice = servicePrice + transportationHomePrice + sum(ancillaryOptions) + perDay * (times.serviceDays ?? 0)

  return {
    ...choices,
    ...times,
    ...addressOf(selectedCr),
    serviceId: info?.serviceId,
    serviceStartTypeId: startTypeOf(state),
    crId: selectedCr?.crId,
    knownDiseases: withTyped(choices.knownDiseases, state.knownDisease),
    checkOptions: choices.checkOptions?.map(({ checkId, checkMoreInfo }) =>
      ({ checkId, checkMoreInfo: withTyped(checkMoreInfo, state.checkMore[checkId]) })),
    dailyServiceTypeId: placeOf(state),
    hospitalId: isForDays(info?.serviceId) && !isInHospital(state) ? null : hospitalSelected?.hospitalId,
    homeVisitUsed: isFreeVisit(state),
    checkupAccompanyUsed: isFreeAccompaniment(state),
    paymentId: payment?.paymentId,
    paymentType: payment?.paymentType,
    ancillaryOptionIds: ancillaries.map(({ ancillaryId }) => ancillaryId),
    dailyCareOptionIds: care.map(({ careId }) => careId),
    dailyActivityOptionIds: activities.map(({ activityId }) => activityId),
    dailyServicePeriodIds: period && {
      periodId: period.periodId,
      childrenOptionIds: choices.dailyServicePeriodIds?.periodId === period.periodId
        ? choices.dailyServicePeriodIds.childrenOptionIds : null,
    },
    // The form's own sum, without the extra price of the night. What the person pays is the server's sum, which also
    // limits the discount.
    priceRelatedInfo: {
      totalPrice,
      transportationHomePrice,
      ancillaryOptions,
      dailyActivityOptions,
      dailyCareOptions,
      dailyServicePeriod,
      servicePrice,
      membershipPrice: isMember,
      discountUsed: usesDiscount && !isFree(state) ? info?.discountBalance : 0,
    },
  }
}

/** The order with the discount limited to its price. `price` is what the server asks without a discount. */
export function discounted(order: CrOrderSubmitRequest, price: number): CrOrderSubmitRequest {
  const { totalPrice, discountUsed: wanted, ...others } = order.priceRelatedInfo
  const discountUsed = Math.min(wanted ?? 0, price)
  return { ...order, priceRelatedInfo: { ...others, totalPrice: Math.max(0, (totalPrice ?? 0) - discountUsed), discountUsed } }
}
