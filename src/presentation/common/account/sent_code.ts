import { valueProvider } from '@/core/state/provider'
import { useScope, useWatch } from '@/core/state/react'
import { temporaryRoleProvider } from '@/presentation/frame/theme/temporary_role_provider'

/** How long people have to wait before they can have another code sent. */
export const WAIT_SECONDS = 60

/** The last code that went out by text message and hasn't been used. */
const sentCodeProvider = valueProvider<{ readonly forWhat: string; readonly at: number } | null>(null)

/** Knows whether a code was sent for this purpose, this number and the chosen role. A code is good for nothing else. */
export function useSentCode(what: 'login' | 'signup' | 'bind', phone: string) {
  const scope = useScope()
  const forWhat = `${what} ${useWatch(temporaryRoleProvider)} ${phone}`
  return {
    /** Seconds until another code may be sent; 0 if the person doesn't have to wait. */
    left: () => {
      const sent = scope.read(sentCodeProvider)
      const seconds = sent?.forWhat === forWhat ? WAIT_SECONDS - (Date.now() - sent.at) / 1000 : 0
      return Math.max(0, Math.min(WAIT_SECONDS, Math.ceil(seconds)))
    },
    sent: () => scope.set(sentCodeProvider, { forWhat, at: Date.now() }),
    used: () => scope.set(sentCodeProvider, null),
  }
}
