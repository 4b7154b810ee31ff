import { dataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import type { Written } from '@/core/wire/readers'
import type { UserRole } from '@/domain/user_role'
import { requestWrapperProvider } from '@/session/api_provider'
import { userRoleProvider, uuidProvider } from '@/session/auth_provider'

import { CrRebindRequest, CrRebindSendOtpRequest } from './cr_change_phone_records'

/** Changes the phone number of an account of either role. The person first proves the old number by a code. */
export class CrChangePhoneRepository {
  readonly #api: Pick<RequestWrapper, 'post'>
  readonly #person: { uuid: string; role: UserRole }

  constructor(api: Pick<RequestWrapper, 'post'>, uuid: string, role: UserRole) {
    this.#api = api
    this.#person = { uuid, role }
  }

  rebindSendOtpOld(phone: string): Promise<void> {
    return this.#post('rebind_send_otp_old', CrRebindSendOtpRequest.write({ ...this.#person, phone }))
  }

  rebindVerifyOtpOld(phone: string, verificationCode: string): Promise<void> {
    return this.#post('rebind_verify_otp_old', CrRebindRequest.write({ ...this.#person, phone, verificationCode }))
  }

  rebindSendOtpNew(phone: string): Promise<void> {
    return this.#post('rebind_send_otp_new', CrRebindSendOtpRequest.write({ ...this.#person, phone }))
  }

  rebindNewPhone(phone: string, verificationCode: string): Promise<void> {
    return this.#post('rebind', CrRebindRequest.write({ ...this.#person, phone, verificationCode }))
  }

  async #post(step: string, data: Written): Promise<void> {
    dataOf(await this.#api.post(`/api/v1/register/phone/${step}`, { data, loadingMessage: '加载中...' }))
  }
}

export const crChangePhoneRepositoryProvider = provider((ref) =>
  new CrChangePhoneRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider), ref.watch(userRoleProvider)))
