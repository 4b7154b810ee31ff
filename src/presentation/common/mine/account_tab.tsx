import type { ReactNode } from 'react'

import { usePage, useUncovered } from '@/core/navigation/page'
import { useTabLoad } from '@/presentation/frame/shell/use_tab_load'
import { routes } from '@/presentation/routes'

import { AccountActions } from './account_actions'
import { QVCommonMineEntranceCard, QVCommonMineSettingCard } from './mine_cards'
import { MineTab } from './mine_tab'

interface Props {
  userRole: 'cr' | 'cg'
  load: (how?: { toast: boolean }) => Promise<void>
  /** Who is signed in. */
  children: ReactNode
}

/** The "mine" tab of somebody who has an account. */
export function AccountTab({ userRole, load, children }: Props) {
  const page = usePage()
  useTabLoad(`${userRole}_mine`, () => load({ toast: true }))
  useUncovered(() => load()) // such as a level that was bought above it
  return (
    <MineTab onMessages={() => void page.push(routes[`${userRole}_notification_message`].at())}>
      {children}
      <QVCommonMineEntranceCard userRole={userRole} />
      <QVCommonMineSettingCard />
      <AccountActions userRole={userRole} />
    </MineTab>
  )
}
