import { usePage, useSeenAgain } from '@/core/navigation/page'
import { settledOnce } from '@/core/network/settled'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useWatch } from '@/core/state/react'
import { formattedYMDTime } from '@/core/utils/date_texts'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { ask } from '@/core/widgets/dialogs/ask'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import type { FamilyMemberDetailResponse } from '@/data/cr/family/cr_family_member_records'
import { crFamilyMemberRepositoryProvider } from '@/data/cr/family/cr_family_member_repository'
import { Line } from '@/presentation/common/order/order_lines'
import { VisitRows } from '@/presentation/features/cr/common/visit_rows'
import { Card } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { type RouteArgs, routes } from '@/presentation/routes'

import styles from './cr_family_member_pages.module.css'
import { crFamilyMemberDetailProvider } from './cr_family_member_providers'

/** One member of the family, and the health records that this member and the care receiver share with each other. */
export function CrFamilyMemberDetailPage({ memberId }: RouteArgs<'cr_family_member_detail'>) {
  const page = usePage()
  const family = useWatch(crFamilyMemberRepositoryProvider)
  const member = useNotifier(crFamilyMemberDetailProvider)
  const isLoaded = useWatch(crFamilyMemberDetailProvider, ({ data }) => data !== null)
  useSeenAgain(() => member.load())
  const remove = async () => {
    const question = { title: '确认删除家庭成员', text: '删除后将无法恢复，是否继续？', yes: '确定', no: '返回' }
    if (!await ask(page, question)) return
    const isGone = async () => !(await family.getFamilyMembers()).myFamilyMember?.list?.some(({ id }) => id === memberId)
    await settledOnce(() => family.deleteFamilyMember(memberId), isGone)
    UIHelpers.showToast('删除成功')
    page.close()
  }
  const edit = () => void page.push(routes.cr_add_family_member.at({ memberId }))
  return (
    <QVScaffold title="家庭成员管理" foot={isLoaded && <BaseOutlinedButton wide onPressed={remove}>删除家庭成员</BaseOutlinedButton>}>
      <LoadedView of={crFamilyMemberDetailProvider}>
        {(member) => (
          <div className={styles.cards}>
            <Card title="家庭成员信息" actions={<BaseButton onPressed={edit}>编辑</BaseButton>}>
              <Line label="姓名: ">{member.name}</Line>
              <Line label="生日: ">{formattedYMDTime(member.birthday) || member.birthday}</Line>
              <Line label="手机号: ">{member.phoneNumber}</Line>
              <Line label="关系: ">{member.relationship}</Line>
            </Card>
            {member.shareFamilyMemberRecord && <SharedRecords member={member} />}
            {member.shareMyRecord && (
              <Card title="我的健康记录">
                <p>我的健康记录已共享</p>
                <p className={styles.note}>已共享给 {member.name}</p>
              </Card>
            )}
          </div>
        )}
      </LoadedView>
    </QVScaffold>
  )
}

function SharedRecords({ member: { name, familyMemberRecordList: records } }: { member: FamilyMemberDetailResponse }) {
  const page = usePage()
  if (!records?.length) return <Card title="家庭成员健康记录"><p>暂无健康记录</p></Card>
  return (
    <Card
      title="家庭成员健康记录"
      actions={<TextButton onPressed={() => UIHelpers.showInfo('功能开发中')}>查看更多</TextButton>}
    >
      <p>{name} 已共享健康记录给你</p>
      <p className={styles.note}>你可以查看该家庭成员已授权共享的记录</p>
      <VisitRows visits={records} onOpen={(recordId) => void page.push(routes.cr_medical_record.at({ recordId, isShared: true }))} />
    </Card>
  )
}
