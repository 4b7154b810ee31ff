import { valueProvider } from '@/core/state/provider'
import { useScope, useWatch } from '@/core/state/react'
import { temporaryRoleProvider } from '@/presentation/frame/theme/temporary_role_provider'

/** So long nobody gets another one for the same. */
export const WAIT_SECONDS = 60

/** The last code that went out by text message and hasn't been used. */
const sentCodeProvider = valueProvider<{ readonly forWhat: string; readonly at: number } | null>(null)

/** A code opens one thing only: this, for this number and the role that was chosen. */
export function useSentCode(what: 'login' | 'signup' | 'bind', phone: string) {
  const scope = useScope()
  const forWhat = `${what} ${useWatch(temporaryRoleProvider)} ${phone}`
  return {
    /** In seconds, until another one may be sent; 0 when none is on its way. */
    left: () => {
      const sent = scope.read(sentCodeProvider)
      const seconds = sent?.forWhat === forWhat ? WAIT_SECONDS - (Date.now() - sent.at) / 1000 : 0
      return Math.max(0, Math.min(WAIT_SECONDS, Math.ceil(seconds)))
    },
    sent: () => scope.set(sentCodeProvider, { forWhat, at: Date.now() }),
    used: () => scope.set(sentCodeProvider, null),
  }
}
