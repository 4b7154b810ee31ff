import { usePage } from '@/core/navigation/page'
import { RoleChoice } from '@/presentation/common/account/role_choice'
import { routes } from '@/presentation/routes'

export function SignupAccountTypePage() {
  const page = usePage()
  return <RoleChoice title="请选择注册账户类型" onChosen={() => void page.push(routes.signup_phone.at())} />
}
