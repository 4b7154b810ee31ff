import { AppException, isUnanswered, TransportFailure } from '@/core/network/app_exception'
import { dataOf, requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { markTold } from '@/core/network/tell_failure'
import { provider } from '@/core/state/provider'
import { avatarForm } from '@/data/share/profile/avatar_form'
import { CgQualificationStatus } from '@/domain/cg_level'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import {
  CgMineResponse, CgMyLevelResponse, CgQualificationResponse, CgUserInfoResponse, type MyLevel,
} from './cg_user_records'

const QUALIFICATION = '/api/v1/onboarding/cg/qualification'

/** Photos that prove a caregiver's qualification. The server knows them by these names. */
export interface QualificationDocuments {
  readonly health_certificate: readonly File[]
  readonly no_criminal_record: readonly File[]
  readonly care_certificate: readonly File[]
}

/** The caregiver's profile, level and qualification. To change the profile, use `CgSignupRepository`. */
export class CgUserRepository {
  readonly #api: Pick<RequestWrapper, 'get' | 'post'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'get' | 'post'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  /** The part of the profile that the top of a tab shows. */
  async getCGMineInfo(): Promise<CgMineResponse> {
    return requiredDataOf(await this.#api.get('/api/v1/main/cg/user', {
      queryParameters: { uuid: this.#uuid }, fromJson: CgMineResponse.read,
    }))
  }

  /** The whole profile. The server answers without the usual envelope. */
  async getCGUserInfo(): Promise<CgUserInfoResponse> {
    return requiredDataOf(await this.#api.get('/api/v1/profile/cg/user/info', {
      queryParameters: { uuid: this.#uuid }, fromJson: CgUserInfoResponse.read, useStandardResponse: false,
    }))
  }

  async getCGMyLevel(): Promise<MyLevel[]> {
    const { list } = requiredDataOf(await this.#api.get('/api/v1/profile/cg/mine/level', {
      queryParameters: { uuid: this.#uuid }, fromJson: CgMyLevelResponse.read,
    }))
    return list ?? []
  }

  /** `null` for a status that this version of the app doesn't know. */
  async getQualificationStatus(): Promise<CgQualificationStatus | null> {
    const { status } = requiredDataOf(await this.#api.get(QUALIFICATION, {
      queryParameters: { uuid: this.#uuid }, fromJson: CgQualificationResponse.read,
    }))
    return CgQualificationStatus.fromId(status)
  }

  async submitQualification(documents: QualificationDocuments): Promise<void> {
    const data = new FormData()
    data.append('uuid', this.#uuid)
    for (const [name, photos] of Object.entries(documents)) for (const photo of photos) data.append(name, photo)
    try {
      dataOf(await this.#api.post(QUALIFICATION, {
        queryParameters: { uuid: this.#uuid }, data, loadingMessage: '提交中...', showErrorToast: false,
      }))
    } catch (error) {
      if (!(error instanceof TransportFailure) || error.needsNoToast) throw error
      const status = isUnanswered(error) ? await this.getQualificationStatus().catch(markTold) : null
      if (!status || status === CgQualificationStatus.notCertified) throw new AppException('提交失败，请重试')
    }
  }

  async uploadCGAvatar(picture: File): Promise<void> {
    dataOf(await this.#api.post('/api/v1/onboarding/cg/upload-avatar', {
      queryParameters: { uuid: this.#uuid }, data: avatarForm(this.#uuid, picture),
    }))
  }
}

export const cgUserRepositoryProvider = provider((ref) =>
  new CgUserRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
