import type { ApiResponse } from './api_response'
import { AppException } from './app_exception'

/** What a server answered. Its refusal fails with its own sentence. */
export function dataOf<T>({ refusal, data }: ApiResponse<T>): T | null {
  if (refusal) throw refusal
  return data
}

/** For an answer that must not pass for none when it is of another kind than expected. */
export function readableDataOf<T>(response: ApiResponse<T>): T | null {
  const data = dataOf(response)
  if (response.unreadable) throw new AppException('服务端返回的数据格式错误')
  return data
}

/** For an answer that has to bring something. */
export function requiredDataOf<T>(response: ApiResponse<T>): T {
  const data = readableDataOf(response)
  if (data === null) throw new AppException('没有收到数据，请稍后重试')
  return data
}
