import { usePage } from '@/core/navigation/page'
import { ProfilePage } from '@/presentation/common/profile/profile_page'
import { cgMineProfileProvider } from '@/presentation/features/cg/common/cg_mine_provider'
import { CardRow } from '@/presentation/frame/card/card'
import { FormCard } from '@/presentation/frame/form/form_card'
import { routes } from '@/presentation/routes'

const others = [
  ['过往经历', routes.cg_profile_past_experience.at()],
  ['评估事项', routes.cg_profile_assessment_item.at()],
  ['服务意向', routes.cg_profile_service_intention.at()],
  ['企业代码', routes.cg_profile_company_code.at()],
] as const

export function CgMineProfilePage() {
  const page = usePage()
  return (
    <ProfilePage userRole="cg" of={cgMineProfileProvider}>
      <FormCard title="其他">
        {others.map(([title, location]) => <CardRow key={title} onTap={() => void page.push(location)}>{title}</CardRow>)}
      </FormCard>
    </ProfilePage>
  )
}
