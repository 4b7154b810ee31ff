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
  /** The part that says who is signed in. */
  children: ReactNode
}

/** The tab "我的" of people who are signed in. */
export function AccountTab({ userRole, load, children }: Props) {
  const page = usePage()
  useTabLoad(`${userRole}_mine`, () => load({ toast: true }))
  useUncovered(() => load()) // on a page above, the person may have changed what is shown here, such as their membership
  return (
    <MineTab onMessages={() => void page.push(routes[`${userRole}_notification_message`].at())}>
      {children}
      <QVCommonMineEntranceCard userRole={userRole} />
      <QVCommonMineSettingCard />
      <AccountActions userRole={userRole} />
    </MineTab>
  )
}
