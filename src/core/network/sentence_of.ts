import { AppException } from './app_exception'
import { TransportFailure } from './transport'

/** What a failure tells the person who waits: the server's own words where it gave any. */
export const sentenceOf = (error: unknown): string =>
  error instanceof AppException && !(error instanceof TransportFailure) ? error.message : '网络不稳定或服务繁忙，请稍后重试'
