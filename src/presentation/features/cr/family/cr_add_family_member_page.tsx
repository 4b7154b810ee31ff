import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { addTo, settled } from '@/core/network/settled'
import { useScope, useWatch } from '@/core/state/react'
import { says } from '@/core/utils/same'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import type { FamilyMemberDetailResponse } from '@/data/cr/family/cr_family_member_records'
import { crFamilyMemberRepositoryProvider } from '@/data/cr/family/cr_family_member_repository'
import { SwitchRow } from '@/presentation/frame/card/choice_rows'
import { FormCard } from '@/presentation/frame/form/form_card'
import { FormPage } from '@/presentation/frame/form/form_page'
import { filled, type Texts, useForm } from '@/presentation/frame/form/use_form'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import type { RouteArgs } from '@/presentation/routes'

import styles from './cr_family_member_pages.module.css'
import { crFamilyMemberDetailProvider, crFamilyMemberManagementProvider } from './cr_family_member_providers'

const anything = () => null
const rules = { name: filled('请输入姓名'), birthday: anything, phoneNumber: anything, relationship: anything }

/** Adds a member to the care receiver's family, or changes one. */
export const CrAddFamilyMemberPage = ({ memberId }: RouteArgs<'cr_add_family_member'>) =>
  (memberId && memberId > 0 ? <StoredMemberPage /> : <MemberForm />)

function StoredMemberPage() {
  const member = useWatch(crFamilyMemberDetailProvider, ({ data }) => data)
  if (member) return <MemberForm member={member} />
  return <QVScaffold title="编辑家庭成员"><LoadedView of={crFamilyMemberDetailProvider}>{() => null}</LoadedView></QVScaffold>
}

function MemberForm({ member }: { member?: FamilyMemberDetailResponse }) {
  const page = usePage()
  const scope = useScope()
  const family = useWatch(crFamilyMemberRepositoryProvider)
  const form = useForm(rules, useState<Texts<keyof typeof rules>>({
    name: member?.name ?? undefined,
    birthday: member?.birthday ?? undefined,
    phoneNumber: member?.phoneNumber ?? undefined,
    relationship: member?.relationship ?? undefined,
  }))
  const [shareMyRecord, setSharesMine] = useState(member?.shareMyRecord ?? false)
  const [shareFamilyMemberRecord, setSeesTheirs] = useState(member?.shareFamilyMemberRecord ?? false)

  const save = async () => {
    const { name = '', birthday = '', phoneNumber = '', relationship = '' } = form.texts
    const told = { name, birthday, phoneNumber, relationship, shareMyRecord, shareFamilyMemberRecord }
    const id = member?.id
    const send = () => family.updateFamilyMember({ id, ...told })
    if (id) await settled(send, async () => says(await family.getFamilyMemberDetail(id), told))
    else {
      const members = async () => (await family.getFamilyMembers()).myFamilyMember?.list ?? []
      try {
        await addTo(members, send, (other) => says(other, { name, relationship }))
      } finally {
        scope.invalidate(crFamilyMemberManagementProvider) // the old list would look as if nobody had been added
      }
    }
    page.close()
  }
  return (
    <FormPage
      title={member ? '编辑家庭成员' : '添加家庭成员'}
      heading="添加家庭成员"
      submitText="确定"
      check={form.check}
      onSubmit={save}
    >
      <p className={styles.about}>添加后可管理成员信息及健康记录共享关系</p>
      <FormCard>
        <BaseTextField {...form.field('name')} labelText="姓名" />
        <BaseTextField {...form.field('birthday')} labelText="生日" hintText="例如 2026-03-31" />
        <BaseTextField {...form.field('phoneNumber')} kind="phone" labelText="手机号" />
        <BaseTextField {...form.field('relationship')} enterKeyHint="done" labelText="关系" />
      </FormCard>
      <FormCard>
        <SwitchRow checked={shareMyRecord} onChanged={setSharesMine}>
          <span>共享我的健康记录<span className={styles.note}>开启后，该家庭成员可查看你已共享的健康记录</span></span>
        </SwitchRow>
        <SwitchRow checked={shareFamilyMemberRecord} onChanged={setSeesTheirs}>
          <span>共享家庭成员健康记录<span className={styles.note}>开启后，你可查看该家庭成员已授权的健康记录</span></span>
        </SwitchRow>
      </FormCard>
    </FormPage>
  )
}
