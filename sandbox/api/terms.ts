import type { Wire } from '@/core/wire/record'
import type {
  BatchAgreementRequest, PendingGroupedTerms, RecentTermResponse, UpdateTermConsentRequest, UpdateTermConsentResponse,
} from '@/data/share/terms/terms_records'

import { articlePage } from '../article_page'
import { type Call, type Endpoint, Refusal } from '../endpoint'
import { termPages } from '../scene/terms'

/** The example for a new subject: see the README. */
export const terms: Endpoint[] = [
  {
    method: 'GET', path: '/api/v1/terms/get_recent_terms', servers: ['cg'],
    answer: ({ store, query }): Wire<typeof RecentTermResponse>[] =>
      store.terms.filter(({ role }) => !query.role || !role || role === query.role),
  },
  {
    method: 'POST', path: '/api/v1/terms/term_consent', servers: ['cg'], message: '已同意',
    answer({ store, me, body }: Call<Wire<typeof UpdateTermConsentRequest>>): Wire<typeof UpdateTermConsentResponse> {
      const term = store.terms.find(({ id }) => id === body.terms_version_id)
      if (!term) throw new Refusal('条款不存在或已更新，请重新打开页面')
      const role = body.role_code
      if (role !== 'cr' && role !== 'cg') throw new Refusal('请先选择身份')
      // Accepting the service agreement is the last step of a registration.
      if (term.slug === 'user-service-agreement') me.registeredAs = [...new Set([...me.registeredAs, role])]
      return { role, terms_type: term.terms_type, register_status: me.registeredAs.includes(role) }
    },
  },
  {
    method: 'GET', path: '/api/v1/terms/pending/grouped/:uuid', servers: ['cg', 'cr'],
    answer({ store, me }): Wire<typeof PendingGroupedTerms> {
      const pending = store.terms.filter(({ id }) => me.pendingTerms.includes(id))
      return { url_list: pending.map(({ url }) => url), terms_version_id: pending.map(({ id }) => id) }
    },
  },
  {
    method: 'POST', path: '/api/v1/terms/batch-agreement', servers: ['cg', 'cr'], message: '已同意',
    answer({ me, body }: Call<Wire<typeof BatchAgreementRequest>>) {
      me.pendingTerms = me.pendingTerms.filter((id) => !body.terms_version_id.includes(id))
    },
  },
  {
    method: 'GET', path: '/pages/terms/:slug', servers: ['web'],
    answer({ params }) {
      const page = termPages[params.slug ?? '']
      if (!page) throw new Refusal('没有这个页面', 404)
      return articlePage(page)
    },
  },
]
