import type { ReactNode } from 'react'

import { IconButton } from '@/core/widgets/buttons/icon_button'
import { TabPage } from '@/presentation/frame/layout/tab_page'
import Mail from '~icons/material-symbols/mail-outline-rounded'

import styles from './mine_tab.module.css'

interface Props {
  /** Opens the messages; a guest has none. */
  onMessages?: () => void
  children: ReactNode
}

/** The tab "我的" of every role: who is signed in stands on a coloured ground, the cards below it. */
export const MineTab = ({ onMessages, children }: Props) => (
  <TabPage bar={<QVMineToolbar onMessages={onMessages} />} className={styles.content}>{children}</TabPage>
)

function QVMineToolbar({ onMessages }: Pick<Props, 'onMessages'>) {
  return (
    <header className={styles.toolbar}>
      {onMessages && <IconButton aria-label="消息通知" onPressed={onMessages}><Mail /></IconButton>}
    </header>
  )
}
