/** Said where nothing better is known. */
export const FAILED = '出错了，请稍后重试'

/** The one error of requests, with a sentence for the person who waits for the answer. */
export class AppException extends Error {
  override readonly name = 'AppException'
}
