import { dataOf, readableDataOf, requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import { FamilyMemberDetailResponse, FamilyMemberRequest, FamilyMemberResponse } from './cr_family_member_records'

type Api = Pick<RequestWrapper, 'get' | 'post' | 'delete'>

const PATH = '/api/v1/register/profile/cr/user/family_member'

/** The family members of a care receiver, and which of them share their health records. */
export class CrFamilyMemberRepository {
  readonly #api: Api
  readonly #uuid: string

  constructor(api: Api, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  /** An answer without data means that there are no family members. */
  async getFamilyMembers(): Promise<FamilyMemberResponse> {
    return readableDataOf(await this.#api.get(PATH, {
      queryParameters: { uuid: this.#uuid }, fromJson: FamilyMemberResponse.read,
    })) ?? FamilyMemberResponse.read({})
  }

  async getFamilyMemberDetail(id: number): Promise<FamilyMemberDetailResponse> {
    return requiredDataOf(await this.#api.get(`${PATH}/detail`, {
      queryParameters: { uuid: this.#uuid, id }, fromJson: FamilyMemberDetailResponse.read,
    }))
  }

  async updateFamilyMember(member: Omit<FamilyMemberRequest, 'uuid'>): Promise<void> {
    const data = FamilyMemberRequest.write({ ...member, uuid: this.#uuid })
    dataOf(await this.#api.post(PATH, { data, loadingMessage: '保存中...' }))
  }

  async deleteFamilyMember(id: number): Promise<void> {
    dataOf(await this.#api.delete(PATH, { queryParameters: { uuid: this.#uuid, id }, loadingMessage: '删除中...' }))
  }
}

export const crFamilyMemberRepositoryProvider = provider((ref) =>
  new CrFamilyMemberRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
