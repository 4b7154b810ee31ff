import type {
  CrOrderProgressResponse, RequestingFee, RequestingFeeConvert, RequestingFeeOvertime,
} from '@/data/cr/order_progress/cr_order_progress_records'
import type { PushMessage } from '@/data/share/push/push_records'
import { PushMessageType } from '@/domain/push_message_type'

interface Request<Kind extends string, Details> {
  readonly kind: Kind
  readonly id: number
  readonly price: number | null
  readonly details: Details
}

/** Something that the caregiver asks the care receiver to pay during the visit. It waits until they pay or refuse. */
export type FeeRequest =
  | Request<'fee', RequestingFee>
  | Request<'conversion', RequestingFeeConvert>
  | Request<'overtime', RequestingFeeOvertime>

/** Identifies a request, also when it is read again. */
export const causeOf = ({ kind, id }: FeeRequest) => `${kind} ${id}`

const request = <Kind extends string, Details extends { readonly requestId: number | null }>(
  kind: Kind, details: Details | null, price: number | null | undefined,
): Request<Kind, Details>[] => (details?.requestId ? [{ kind, id: details.requestId, price: price ?? null, details }] : [])

/** The server sends one request of each kind at a time. The next one comes once that is answered. */
export const requestsOf = (
  { requestingFeeOvertime: overtime, requestingFeeConvert: conversion, requestingFee: fee }: CrOrderProgressResponse,
): FeeRequest[] => [
  ...request('overtime', overtime, overtime?.price),
  ...request('conversion', conversion, conversion?.price),
  ...request('fee', fee, fee?.feeAmount),
]

/** The request in a message. A message about overtime lacks the details: that request comes with the order. */
export function requestsIn(message: PushMessage): FeeRequest[] {
  const { requestId, amount, expense, receiptList, hospitalName, subjectName, conditionDescription } = message
  switch (PushMessageType.fromType(message.msgType)) {
    case PushMessageType.cgPaymentAuthorizationRequest:
      return request('fee', {
        requestId,
        feeName: expense,
        feeAmount: amount,
        invoices: receiptList?.map(({ name, url }) => ({ invoiceName: name, invoiceUrl: url })) ?? null,
      }, amount)
    case PushMessageType.cgConvertAuthorizationRequest:
      return request('conversion', {
        requestId,
        price: amount,
        hospitalName,
        subjectName,
        conditionDescription,
        inspectionContent: null,
        freeCheckupCompanionRemaining: message.remainingFreeCheckupCompanion,
      }, amount)
    default:
      return []
  }
}
