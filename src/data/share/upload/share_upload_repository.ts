import { requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { hashFilename } from '@/core/utils/file_names'
import { whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

/** An order names the picture by its `medicalHistoryId`. */
export type ShareUploadResponse = Read<typeof ShareUploadResponse>
export const ShareUploadResponse = record({ id: whole, medical_history_id: whole })

/** Values of `file_type_id`: what a picture shows. */
export const REPORT = 1
export const SURGERY = 2

export class ShareUploadRepository {
  readonly #api: Pick<RequestWrapper, 'post'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'post'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  /** Fails when the answer can't be read: without its ids, the picture can't be put into an order. */
  async fileUpload(picture: File, fileTypeId: number): Promise<ShareUploadResponse> {
    const data = new FormData()
    // The server wants every picture declared as PNG, even a JPEG.
    data.append('file', new Blob([picture], { type: 'image/png' }), hashFilename(picture.name))
    return requiredDataOf(await this.#api.post('/api/v1/orders/cr/order/file-upload', {
      queryParameters: { uuid: this.#uuid, file_type_id: fileTypeId },
      data, fromJson: ShareUploadResponse.read,
    }))
  }
}

export const shareUploadRepositoryProvider = provider((ref) =>
  new ShareUploadRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
