/** The message when nothing better is known. */
export const FAILED = '出错了，请稍后重试'

/** What a server sends with its refusal, besides the sentence. */
interface Refused {
  readonly code: number
  /** The `data` of the envelope, as the server sent it. */
  readonly data: unknown
}

/** The error of every request that failed or was refused. Its message is for the person who waits for the answer. */
export class AppException extends Error {
  override readonly name = 'AppException'
  readonly refused: Refused | null

  constructor(message: string, refused: Refused | null = null) {
    super(message)
    this.refused = refused
  }
}

/**
 * `unknown`: certainly nothing was sent. After `timeout`, `connectionError` and `badResponse` the server may have acted.
 * `expired`: the person is no longer signed in, and was told so. `cancelled`: the page that waited for the read is closed.
 */
export type FailureKind = 'timeout' | 'connectionError' | 'badResponse' | 'expired' | 'cancelled' | 'unknown'

export class TransportFailure extends AppException {
  readonly kind: FailureKind
  /** The person was told that the session has expired, or has left the page. */
  readonly needsNoToast: boolean

  constructor(kind: FailureKind) {
    super(kind === 'timeout' ? '网络连接超时，请检查网络后重试' : `网络请求失败，FailureKind.${kind}`)
    this.kind = kind
    this.needsNoToast = kind === 'expired' || kind === 'cancelled'
  }
}

/** Whether a load ended because the person has left the page. That is no failure to show. */
export const isGivenUp = (error: unknown): boolean => error instanceof TransportFailure && error.kind === 'cancelled'

/** Whether the server may have acted, though no answer came. Nothing is sent again before the server's state is known. */
export const isUnanswered = (error: unknown): boolean =>
  error instanceof TransportFailure && error.kind !== 'unknown' && error.kind !== 'expired'

/** Whether the message is a sentence for the person: the server's own if it refused, else one of the app's. */
export const isRefusal = (error: unknown): error is AppException =>
  error instanceof AppException && !(error instanceof TransportFailure)
