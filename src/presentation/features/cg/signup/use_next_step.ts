import { usePage } from '@/core/navigation/page'
import { useNotifier } from '@/core/state/react'
import type { ShareRegisterProgress } from '@/domain/share_register_progress'
import { shareSignupProgressProvider } from '@/presentation/common/account/share_signup_progress_provider'

/** Opens the next page of the registration, and keeps on the phone which step comes next. To call once a step is sent. */
export function useNextStep(step: ShareRegisterProgress, location: string): () => void {
  const page = usePage()
  const progress = useNotifier(shareSignupProgressProvider)
  return () => {
    void progress.setCgProgress(step)
    void page.push(location)
  }
}
