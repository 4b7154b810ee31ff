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

/** Nothing gets between a person and the help that they need: whatever opens without a tap waits until this is over. */
export function showEmergencyCall(page: Page) {
  UIHelpers.keep(null) // the number that an earlier call has left would lie over the ways out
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
 * Calls for help by itself when nobody says otherwise in time, and closes itself. Fear hammers on: the ways out lie at the
 * edges of the screen, over the home page's bars, and never where a hand has just called for help.
 */
export function EmergencyCallDialog({ dialog, countdownSeconds, onCall }: Props) {
  const [secondsRemaining, setSecondsRemaining] = useState(countdownSeconds)
  const call = () => {
    // A closed dialog is still seen for a moment, in which neither a tick nor a second tap may call.
    if (!dialog.isOpen) return
    dialog.close()
    onCall()
  }
  // It counts ticks, not the time: a phone that slept in between leaves what was left to say no.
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
