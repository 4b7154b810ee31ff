import type { ReactNode } from 'react'

import { usePage, useUncovered } from '@/core/navigation/page'
import { useTabLoad } from '@/presentation/frame/shell/use_tab_load'
import { routes } from '@/presentation/routes'

import { AccountActions } from './account_actions'
import { QVCommonMineEntranceCard, QVCommonMineSettingCard } from './mine_cards'
import { MineTab } from './mine_tab'

interface Props {
  userRole: 'cr' | 'cg'
  /** With `isDrawn` when it is only seen again, and a failure is nobody's concern. */
  load: (how: { isDrawn: boolean }) => Promise<void>
  /** Who is signed in. */
  children: ReactNode
}

/** The "mine" tab of somebody who has an account. */
export function AccountTab({ userRole, load, children }: Props) {
  const page = usePage()
  useTabLoad(`${userRole}_mine`, () => load({ isDrawn: false }))
  useUncovered(() => load({ isDrawn: true })) // such as a level that was bought above it
  return (
    <MineTab onMessages={() => void page.push(routes[`${userRole}_notification_message`].at())}>
      {children}
      <QVCommonMineEntranceCard userRole={userRole} />
      <QVCommonMineSettingCard />
      <AccountActions userRole={userRole} />
    </MineTab>
  )
}
