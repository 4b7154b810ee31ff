import type { ApiResponse } from './api_response'
import { AppException } from './app_exception'

/** The data of an answer. If the server refused, this throws an error with the server's sentence. */
export function dataOf<T>({ refusal, data }: ApiResponse<T>): T | null {
  if (refusal) throw refusal
  return data
}

/** Like `dataOf`, but throws when the server has sent data that can't be read: `null` means that it has sent none. */
export function readableDataOf<T>(response: ApiResponse<T>): T | null {
  const data = dataOf(response)
  if (response.unreadable) throw new AppException('服务端返回的数据格式错误')
  return data
}

/** Like `readableDataOf`, but throws when the server has sent no data. */
export function requiredDataOf<T>(response: ApiResponse<T>): T {
  const data = readableDataOf(response)
  if (data === null) throw new AppException('没有收到数据，请稍后重试')
  return data
}
