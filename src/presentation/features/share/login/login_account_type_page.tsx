import { usePage } from '@/core/navigation/page'
import { RoleChoice } from '@/presentation/common/account/role_choice'
import { routes } from '@/presentation/routes'

export function LoginAccountTypePage() {
  const page = usePage()
  return <RoleChoice title="请选择登录账户类型" onChosen={() => void page.push(routes.login_main.at())} />
}
