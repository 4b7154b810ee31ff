import type { ReactNode } from 'react'

import { goOn } from '@/presentation/frame/form/go_on'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'

import styles from './account_page.module.css'
import { AppLogo } from './app_logo'

interface Props {
  /** Replaces the logo and the name of the app. */
  title?: string
  lead?: ReactNode
  children: ReactNode
}

/** The frame of all pages for signing in and signing up: logo or title, and the fields below. */
export function AccountPage({ title, lead, children }: Props) {
  return (
    <QVScaffold>
      <div className={styles.content} onKeyDown={goOn}>
        <header className={title ? styles.heading : styles.brand}>
          {!title && <AppLogo className={styles.logo} />}
          <h1>{title ?? '晴禾康居'}</h1>
          {lead && <p className={styles.lead}>{lead}</p>}
        </header>
        {children}
      </div>
    </QVScaffold>
  )
}
