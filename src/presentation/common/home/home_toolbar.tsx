import { IconButton } from '@/core/widgets/buttons/icon_button'
import { NetworkImage } from '@/core/widgets/network_image'
import Bell from '~icons/material-symbols/notifications-outline-rounded'
import Person from '~icons/material-symbols/person-rounded'

import styles from './home_toolbar.module.css'

export interface HomeToolbarProps {
  person: { readonly name: string | null; readonly avatar: string | null; readonly signature: string | null } | null
  /** Shown in place of a missing name. */
  nobody: string
  onMessages: () => void
}

/** Lies over the banner and gets a ground of its own as soon as the page is scrolled. */
export function HomeToolbar({ person, nobody, onMessages }: HomeToolbarProps) {
  return (
    <div className={styles.toolbar}>
      <span className={styles.avatar}>
        <NetworkImage src={person?.avatar} fallback={<Person aria-hidden />} />
      </span>
      <div className={styles.words}>
        <p className={styles.name}>{person?.name || nobody}</p>
        <p className={styles.signature}>{person?.signature || '欢迎回来'}</p>
      </div>
      <IconButton aria-label="消息通知" className={styles.bell} onPressed={onMessages}>
        <Bell />
      </IconButton>
    </div>
  )
}
