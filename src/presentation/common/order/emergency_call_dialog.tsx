import { useEffect, useEffectEvent, useState } from 'react'

import type { Overlay, Page } from '@/core/navigation/navigator'
import { UIHelpers } from '@/core/services/ui_helpers'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { DialogSurface } from '@/core/widgets/dialogs/dialog_surface'
import Close from '~icons/material-symbols/close'
import Hospital from '~icons/material-symbols/local-hospital'

import { callForHelp } from './call_for_help'
import styles from './emergency_call_dialog.module.css'

/** Nothing may come between a person and help: whatever opens without a tap waits until this dialog is closed. */
export function showEmergencyCall(page: Page) {
  UIHelpers.keep(null) // an earlier call may have left its number on the screen, where it would cover "取消"
  return page.showDialog((dialog) => (
    <EmergencyCallDialog dialog={dialog} countdownSeconds={10} onCall={() => void callForHelp()} />
  ), { outside: false, holdsBack: 'news' })
}

interface Props {
  dialog: Overlay
  countdownSeconds: number
  onCall: () => void
}

/**
 * Closes and calls for help by itself, unless the person cancels in time. People in fear tap the home page's emergency
 * button again and again. So the buttons that cancel lie where that one never is: at the edges, over the page's bars.
 */
export function EmergencyCallDialog({ dialog, countdownSeconds, onCall }: Props) {
  const [secondsRemaining, setSecondsRemaining] = useState(countdownSeconds)
  const call = () => {
    // The closed dialog stays visible for a moment, in which neither the countdown nor a second tap may call.
    if (!dialog.isOpen) return
    dialog.close()
    onCall()
  }
  // Counts ticks, not the time: after the phone has slept, the person still has the remaining seconds to cancel.
  const tick = useEffectEvent(() => (secondsRemaining > 1 ? setSecondsRemaining(secondsRemaining - 1) : call()))
  useEffect(() => {
    const timer = setInterval(() => tick(), 1000)
    return () => clearInterval(timer)
  }, [])
  return (
    <DialogSurface className={styles.dialog}>
      <IconButton data-way-out className={styles.close} aria-label="关闭" onPressed={() => dialog.close()}><Close /></IconButton>
      <Hospital className={styles.hospital} />
      <h2 className={styles.text}>将于 <span className={styles.seconds}>{secondsRemaining}</span> 秒后为您直接拨通120</h2>
      <BaseButton wide className={styles.call} onPressed={call}>立即呼叫120</BaseButton>
      <TextButton onPressed={() => dialog.close()}>取消</TextButton>
    </DialogSurface>
  )
}
