import { dataOf, readableDataOf, requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import type { Reader } from '@/core/wire/readers'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import {
  CrDeleteMaterialRequest, CrMedicalDetailUploadImageResponse, CrMedicalHistoryDetailRequest,
  CrMedicalHistoryDetailResponse, CrMedicalHistoryResponse, CrMyHealthResponse, type MedicalHistory,
} from './cr_health_records'

type Api = Pick<RequestWrapper, 'get' | 'post' | 'delete'>

const HISTORY = '/api/v1/cr/user/medical_history'

/** The care receiver's records of their visits to doctors. */
export class CrHealthRepository {
  readonly #api: Api
  readonly #uuid: string

  constructor(api: Api, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  getCRMyHealth(): Promise<CrMyHealthResponse> {
    return this.#list('/api/v1/cr/user/my_health', CrMyHealthResponse)
  }

  async getCRMedicalHistory(): Promise<readonly MedicalHistory[]> {
    return (await this.#list(HISTORY, CrMedicalHistoryResponse)).list
  }

  async getCRMedicalHistoryDetail(id: number): Promise<CrMedicalHistoryDetailResponse> {
    return requiredDataOf(await this.#api.get(`${HISTORY}/detail`, {
      queryParameters: { uuid: this.#uuid, id }, fromJson: CrMedicalHistoryDetailResponse.read,
    }))
  }

  async updateCRMedicalHistoryDetail(visit: Omit<CrMedicalHistoryDetailRequest, 'uuid'>): Promise<void> {
    const data = CrMedicalHistoryDetailRequest.write({ ...visit, uuid: this.#uuid })
    dataOf(await this.#api.post(`${HISTORY}/detail`, { data }))
  }

  async deleteCRMedicalRecord(id: number): Promise<void> {
    dataOf(await this.#api.delete(HISTORY, { data: this.#named(id), holds: true }))
  }

  async deleteCRMedicalHistoryMaterial(id: number, materialId: number): Promise<void> {
    dataOf(await this.#api.delete(`${HISTORY}/material`, { data: this.#named(id, materialId), holds: true }))
  }

  /** Returns the addresses of the pictures. Without `recordId`, they belong to no record until one is saved with them. */
  async uploadCRMedicalHistoryMaterial(pictures: readonly File[], recordId?: number): Promise<readonly string[]> {
    const data = new FormData()
    data.append('uuid', this.#uuid)
    // The server wants every picture declared as PNG, even a JPEG.
    for (const picture of pictures) data.append('images', new Blob([picture], { type: 'image/png' }), picture.name)
    if (recordId) data.append('record_id', String(recordId))
    return requiredDataOf(await this.#api.post(`${HISTORY}/upload_image`, {
      queryParameters: { uuid: this.#uuid, record_id: recordId }, data, fromJson: CrMedicalDetailUploadImageResponse.read,
    })).images
  }

  #named(id: number, materialId?: number) {
    return CrDeleteMaterialRequest.write({ uuid: this.#uuid, id: String(id), materialId: materialId?.toString() })
  }

  /** Some servers answer without data when the list is empty. */
  async #list<T>(path: string, { read }: Reader<T>): Promise<T> {
    return readableDataOf(await this.#api.get(path, { queryParameters: { uuid: this.#uuid }, fromJson: read })) ?? read({})
  }
}

export const crHealthRepositoryProvider = provider((ref) =>
  new CrHealthRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
