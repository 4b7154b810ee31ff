/** Said where nothing better is known. */
export const FAILED = '出错了，请稍后重试'

/** What a server's no brings besides its sentence. */
interface Refused {
  readonly code: number
  /** As it came. */
  readonly data: unknown
}

/** The one error of requests, with a sentence for the person who waits for the answer. */
export class AppException extends Error {
  override readonly name = 'AppException'
  readonly refused: Refused | null

  constructor(message: string, refused: Refused | null = null) {
    super(message)
    this.refused = refused
  }
}

/**
 * With `unknown` it is certain that nothing was sent; after the others a server may have acted. `expired`: the person
 * is signed out, and has been told. `cancelled`: a read that nobody waits for any more.
 */
export type FailureKind = 'timeout' | 'connectionError' | 'badResponse' | 'expired' | 'cancelled' | 'unknown'

export class TransportFailure extends AppException {
  readonly kind: FailureKind
  /** The person knows already, or has gone. */
  readonly needsNoWord: boolean

  constructor(kind: FailureKind) {
    super(kind === 'timeout' ? '网络连接超时，请检查网络后重试' : `网络请求失败，FailureKind.${kind}`)
    this.kind = kind
    this.needsNoWord = kind === 'expired' || kind === 'cancelled'
  }
}

/** Whether a load ended because nobody waits for it any more. */
export const isGivenUp = (error: unknown): boolean => error instanceof TransportFailure && error.needsNoWord

/** A server may have acted, though nobody knows: what was wanted isn't sent again before its state is known. */
export const isUnanswered = (error: unknown): boolean =>
  error instanceof TransportFailure && error.kind !== 'unknown' && error.kind !== 'expired'

/** Somebody said no, in words of their own. */
export const isRefusal = (error: unknown): error is AppException =>
  error instanceof AppException && !(error instanceof TransportFailure)
