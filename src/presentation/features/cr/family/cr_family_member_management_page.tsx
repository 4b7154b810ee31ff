import { useState } from 'react'

import { usePage, useSeenAgain } from '@/core/navigation/page'
import { useNotifier } from '@/core/state/react'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { keyed } from '@/core/widgets/keyed'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Refreshable } from '@/core/widgets/refreshable/refreshable'
import type { FamilyMemberItem, FamilyMemberResponse } from '@/data/cr/family/cr_family_member_records'
import { Card, CardRow, Head } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import Add from '~icons/material-symbols/add-rounded'

import styles from './cr_family_member_pages.module.css'
import { crFamilyMemberManagementProvider } from './cr_family_member_providers'

/** The family members of a care receiver. The level of membership limits how many there can be. */
export function CrFamilyMemberManagementPage() {
  const page = usePage()
  const family = useNotifier(crFamilyMemberManagementProvider)
  const [isPulled, setIsPulled] = useState(false)
  useSeenAgain(() => family.load())
  const refresh = async () => {
    setIsPulled(true)
    await page.load(() => family.load())
    setIsPulled(false)
  }
  return (
    <QVScaffold title="家庭成员管理" scrollable={false}>
      <Refreshable isBusy={isPulled} onRefresh={() => void refresh()}>
        <LoadedView of={crFamilyMemberManagementProvider} coming={<Coming as="rows" />}>
          {(family) => <Family family={family} />}
        </LoadedView>
      </Refreshable>
    </QVScaffold>
  )
}

function Family({ family: { limit, myFamilyMember } }: { family: FamilyMemberResponse }) {
  const page = usePage()
  const members = myFamilyMember?.list ?? []
  const count = myFamilyMember?.count ?? members.length
  return (
    <div className={styles.cards}>
      <section>
        {members.length > 0 && <Head title="我的家庭成员"><span className={styles.count}>{limit ? `${count}/${limit}` : count}</span></Head>}
        <Card>
          {members.length > 0
            ? keyed(members, ({ id }) => id).map(([key, member]) => <MemberRow key={key} member={member} />)
            : <p>暂无家庭成员</p>}
        </Card>
      </section>
      {(!limit || count < limit) && (
        <BaseOutlinedButton wide onPressed={() => void page.push(routes.cr_add_family_member.at())}>
          <Add aria-hidden />添加
        </BaseOutlinedButton>
      )}
      {!!limit && count < limit && <p className={styles.limit}>可添加共{limit}人</p>}
    </div>
  )
}

function MemberRow({ member: { id, name, relationship, shareMyRecord, shareFamilyMemberRecord } }: { member: FamilyMemberItem }) {
  const page = usePage()
  return (
    <CardRow onTap={id === null ? undefined : () => void page.push(routes.cr_family_member_detail.at({ memberId: id }))}>
      <span className={styles.member}>
        <strong>{name}</strong>
        <span className={styles.relationship}>{relationship}</span>
        {(shareMyRecord || shareFamilyMemberRecord) && (
          <span className={styles.tags}>
            {shareMyRecord && <span className={styles.tag}>已共享我的健康记录</span>}
            {shareFamilyMemberRecord && <span className={styles.tag}>已共享健康记录</span>}
          </span>
        )}
      </span>
    </CardRow>
  )
}
