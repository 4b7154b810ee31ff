import { AppException } from '@/core/network/app_exception'
import { dataOf, readableDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import type { Written } from '@/core/wire/readers'
import type { Only } from '@/core/wire/record'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import {
  CgBindCompanyCodeResponse, CgGroupBindRequest, CgSignupBaseInfoRequest, CgSignupContactInfoRequest,
  CgSignupExperienceInfoRequest, CgSignupIdImageResponse, CgSignupPreferencesInfoRequest, CgSignupQuestionInfoRequest,
} from './cg_signup_records'

type Told<Request> = Omit<Request, 'uuid'>

/** The steps of a caregiver's registration. Editing the profile uses them, too, so each sends only what it is given. */
export class CgSignupRepository {
  readonly #api: Pick<RequestWrapper, 'get' | 'post'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'get' | 'post'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  setBaseInfo<Info>(info: Only<Told<CgSignupBaseInfoRequest>, Info>): Promise<void> {
    return this.#tell('basic-info', CgSignupBaseInfoRequest.write({ uuid: this.#uuid, ...info }))
  }

  setContactInfo<Info>(info: Only<Told<CgSignupContactInfoRequest>, Info>): Promise<void> {
    return this.#tell('basic-info', CgSignupContactInfoRequest.write({ uuid: this.#uuid, ...info }))
  }

  setExperienceInfo(info: Told<CgSignupExperienceInfoRequest>): Promise<void> {
    return this.#tell('evaluation-info', CgSignupExperienceInfoRequest.write({ uuid: this.#uuid, ...info }))
  }

  setQuestionInfo(info: Told<CgSignupQuestionInfoRequest>): Promise<void> {
    return this.#tell('evaluation-info', CgSignupQuestionInfoRequest.write({ uuid: this.#uuid, ...info }))
  }

  setPreferencesInfo(info: Told<CgSignupPreferencesInfoRequest>): Promise<void> {
    return this.#tell('preferences-info', CgSignupPreferencesInfoRequest.write({ uuid: this.#uuid, ...info }))
  }

  /** Both sides of the ID card. */
  async uploadIdImages(front: File, back: File): Promise<void> {
    const data = new FormData()
    data.append('uuid', this.#uuid)
    data.append('front_image', front)
    data.append('back_image', back)
    const answer = dataOf(await this.#api.post('/api/v1/register/profile/cg/upload-id-images', {
      queryParameters: { uuid: this.#uuid }, data, fromJson: CgSignupIdImageResponse.read, loadingMessage: '上传中...',
    }))
    if (!answer) throw new AppException('身份证照片上传失败')
  }

  /** Fails when no company has this code. */
  async groupCodeVerify(companyCode: string): Promise<void> {
    dataOf(await this.#api.get('/api/v1/company/code/validate', {
      queryParameters: { company_code: companyCode }, loadingMessage: '验证中...',
    }))
  }

  async groupBind(companyCode: string): Promise<void> {
    const data = CgGroupBindRequest.write({ uuid: this.#uuid, companyCode })
    dataOf(await this.#api.post('/api/v1/company/bind', { data, loadingMessage: '绑定中...' }))
  }

  /** "" while the caregiver belongs to no partner company. */
  async getCompanyCode(): Promise<string> {
    const answer = readableDataOf(await this.#api.get('/api/v1/bind/codes', {
      queryParameters: { uuid: this.#uuid }, fromJson: CgBindCompanyCodeResponse.read,
    }))
    return answer?.companyCode?.trim() ?? ''
  }

  async #tell(part: string, data: Written): Promise<void> {
    dataOf(await this.#api.post(`/api/v1/register/profile/cg/${part}`, { data, loadingMessage: '加载中...' }))
  }
}

export const cgSignupRepositoryProvider = provider((ref) =>
  new CgSignupRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
