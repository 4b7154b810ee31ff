import { useEffect } from 'react'

import { usePage } from '@/core/navigation/page'
import { type Loaded, LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { useNotifier, useWatch } from '@/core/state/react'
import { LoadFailure, Notice } from '@/core/widgets/notice/notice'
import { Spinner } from '@/core/widgets/spinner'
import type { RecentTermResponse } from '@/data/share/terms/terms_records'
import { termsRepositoryProvider } from '@/data/share/terms/terms_repository'
import type { UserRole } from '@/domain/user_role'
import { Card, CardRow } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { type RouteArgs, routes } from '@/presentation/routes'
import { userRoleProvider } from '@/session/auth_provider'
import Policy from '~icons/material-symbols/policy-outline-rounded'

import styles from './guest_agreements_page.module.css'

/** Kept between visits, for each role its own. */
const agreementsProvider = notifierProvider.family(({ scope }, role: UserRole) =>
  new LoadNotifier(() => scope.read(termsRepositoryProvider).getAgreementList(role)))

/** The agreements of the platform that concern a role: the wanted one, or else that of whoever is signed in. */
export function GuestAgreementsPage({ role }: RouteArgs<'guest_agreements'>) {
  const ownRole = useWatch(userRoleProvider)
  const provider = agreementsProvider(role ?? ownRole)
  const agreements = useNotifier(provider)
  useEffect(() => void agreements.load(), [agreements])
  return (
    <QVScaffold title="条款与协议">
      <AgreementList {...useWatch(provider)} onReload={() => void agreements.load()} />
    </QVScaffold>
  )
}

/** Agreements that are known stay while they are loaded again, and when that fails. */
function AgreementList({ data, error, onReload }: Loaded<readonly RecentTermResponse[]> & { onReload: () => void }) {
  const page = usePage()
  if (!data?.length && error) return <LoadFailure error={error} onRetry={onReload} />
  if (!data) return <Spinner label="加载中" className={styles.spinner} />
  if (!data.length) return <Notice icon={Policy}>暂无条款与协议</Notice>
  return (
    <Card>
      {data.map(({ id, title, url }, index) => (
        <CardRow
          key={id ?? `${index}`}
          onTap={() => void page.push(routes.webview.at({ url: url ?? '', title: title ?? undefined }))}
        >
          {title}
        </CardRow>
      ))}
    </Card>
  )
}
