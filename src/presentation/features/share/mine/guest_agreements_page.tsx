import { usePage } from '@/core/navigation/page'
import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { useWatch } from '@/core/state/react'
import { keyed } from '@/core/widgets/keyed'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Notice } from '@/core/widgets/notice/notice'
import { termsRepositoryProvider } from '@/data/share/terms/terms_repository'
import type { UserRole } from '@/domain/user_role'
import { Card, CardRow } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { type RouteArgs, routes } from '@/presentation/routes'
import { userRoleProvider } from '@/session/auth_provider'
import Policy from '~icons/material-symbols/policy-outline-rounded'

/** Each role's agreements stay known between visits to the page. */
const agreementsProvider = notifierProvider.family(({ scope }, role: UserRole) =>
  new LoadNotifier(() => scope.read(termsRepositoryProvider).getAgreementList(role)))

/** The platform's agreements for `role`, or else for the role of the person who is signed in. */
export function GuestAgreementsPage({ role }: RouteArgs<'guest_agreements'>) {
  const page = usePage()
  const ownRole = useWatch(userRoleProvider)
  return (
    <QVScaffold title="条款与协议">
      <LoadedView
        of={agreementsProvider(role ?? ownRole)}
        coming={<Coming as="rows" />}
        empty={<Notice icon={Policy}>暂无条款与协议</Notice>}
      >
        {(agreements) => (
          <Card>
            {keyed(agreements, ({ id }) => id).map(([key, { title, url }]) => (
              <CardRow
                key={key}
                onTap={() => void page.push(routes.webview.at({ url: url ?? '', title: title ?? undefined }))}
              >
                {title}
              </CardRow>
            ))}
          </Card>
        )}
      </LoadedView>
    </QVScaffold>
  )
}
