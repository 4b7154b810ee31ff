import { useState } from 'react'

import { IconButton } from '@/core/widgets/buttons/icon_button'
import Hidden from '~icons/material-symbols/visibility-off-outline-rounded'
import Visible from '~icons/material-symbols/visibility-outline-rounded'

import styles from './covered_balance.module.css'

const covered = <span className={styles.stars}>****</span>

interface Props {
  balance: string | null
  /** For a page that remembers by itself whether it shows the balance. */
  shown?: readonly [isShown: boolean, setIsShown: (isShown: boolean) => void]
}

/** Hides the balance until the person taps the eye, since others may see the screen. Without a wallet, there is no eye. */
export function CoveredBalance({ balance, shown }: Props) {
  const own = useState(false)
  const [isShown, setIsShown] = shown ?? own
  return (
    <div className={styles.balance}>
      <p>当前余额：<strong>{isShown && balance !== null ? balance : covered}</strong></p>
      {balance === null
        ? <Hidden className={styles.none} aria-hidden />
        : (
          <IconButton aria-label={isShown ? '隐藏余额' : '显示余额'} onPressed={() => setIsShown(!isShown)}>
            {isShown ? <Visible /> : <Hidden />}
          </IconButton>
        )}
    </div>
  )
}
