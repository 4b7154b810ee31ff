import { usePage } from '@/core/navigation/page'
import { useWatch } from '@/core/state/react'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { NetworkImage } from '@/core/widgets/network_image'
import { crMineProvider } from '@/presentation/providers/cr_mine_provider'
import { routes } from '@/presentation/routes'
import Bell from '~icons/material-symbols/notifications-outline-rounded'
import Person from '~icons/material-symbols/person-rounded'

import styles from './home_toolbar.module.css'

/** Lies over the banner and gets a ground of its own as soon as the page is scrolled. */
export function HomeToolbar() {
  const page = usePage()
  const person = useWatch(crMineProvider, ({ data }) => data)
  return (
    <div className={styles.toolbar}>
      <span className={styles.avatar}>
        <NetworkImage src={person?.avatar} fallback={<Person aria-hidden />} />
      </span>
      <div className={styles.words}>
        <p className={styles.name}>{person?.name || '用户'}</p>
        <p className={styles.signature}>{person?.signature || '欢迎回来'}</p>
      </div>
      <IconButton aria-label="消息通知" onPressed={() => void page.push(routes.cr_notification_message.at())}>
        <Bell />
      </IconButton>
    </div>
  )
}
