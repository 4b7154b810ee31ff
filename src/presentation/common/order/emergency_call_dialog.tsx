import { useEffect, useEffectEvent, useState } from 'react'

import type { Overlay } from '@/core/navigation/navigator'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { countDownSeen } from '@/core/widgets/count_down'
import { DialogSurface } from '@/core/widgets/dialogs/dialog_surface'
import Close from '~icons/material-symbols/close'
import Hospital from '~icons/material-symbols/local-hospital'

import styles from './emergency_call_dialog.module.css'

interface Props {
  dialog: Overlay
  countdownSeconds: number
  onCall: () => void
}

/** Calls for help by itself when nobody says otherwise in time, and closes itself. */
export function EmergencyCallDialog({ dialog, countdownSeconds, onCall }: Props) {
  const [secondsRemaining, setSecondsRemaining] = useState(countdownSeconds)
  const call = () => {
    // A closed dialog is still seen for a moment, in which neither a tick nor a second tap may call.
    if (!dialog.isOpen) return
    dialog.close()
    onCall()
  }
  const tick = useEffectEvent((left: number) => (left === 0 ? call() : setSecondsRemaining(left)))
  // Neither on a dark screen nor under a page that has opened meanwhile.
  const isSeen = useEffectEvent(() => document.visibilityState === 'visible' && dialog.isOnTop)
  useEffect(() => countDownSeen(countdownSeconds, () => isSeen(), (left) => tick(left)), [countdownSeconds])
  return (
    <DialogSurface className={styles.dialog}>
      <IconButton className={styles.close} aria-label="关闭" onPressed={() => dialog.close()}><Close /></IconButton>
      <Hospital className={styles.hospital} />
      <h2 className={styles.text}>将于 {secondsRemaining} 秒后为您直接拨通120</h2>
      <BaseButton wide className={styles.call} onPressed={call}>立即呼叫120</BaseButton>
      <BaseOutlinedButton wide onPressed={() => dialog.close()}>取消</BaseOutlinedButton>
    </DialogSurface>
  )
}
