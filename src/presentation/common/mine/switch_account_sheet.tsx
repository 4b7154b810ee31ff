import type { Overlay } from '@/core/navigation/navigator'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'

import styles from './switch_account_sheet.module.css'

const texts = {
  cr: {
    same: ['切换用户账户', '退出登录并切换到其他用户账户登录'],
    other: ['切换到照顾师账户', '退出登录并切换为照顾师登录', '照顾师登录'],
  },
  cg: {
    same: ['切换照顾师账户', '退出登录并切换到其他照护师账户登录'],
    other: ['切换到用户账户', '退出登录并切换为用户（被照护者）登录', '用户登录'],
  },
}

export type AccountChoice = 'signOut' | 'switchRole'

interface Props {
  sheet: Overlay<AccountChoice>
  userRole: 'cr' | 'cg'
}

/** Asks which account the person wants to change to. The caller signs them out. */
export function SwitchAccountBottomSheet({ sheet, userRole }: Props) {
  const { same, other } = texts[userRole]
  return (
    <SheetSurface>
      <h2 className={styles.title}>{same[0]}</h2>
      <p className={styles.about}>{same[1]}</p>
      <BaseButton wide onPressed={() => sheet.close('signOut')}>退出登录</BaseButton>
      <h2 className={styles.title}>{other[0]}</h2>
      <p className={styles.about}>{other[1]}</p>
      <BaseOutlinedButton wide onPressed={() => sheet.close('switchRole')}>{other[2]}</BaseOutlinedButton>
    </SheetSurface>
  )
}
