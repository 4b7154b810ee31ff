import { useBackQuestion, usePage } from '@/core/navigation/page'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { Done } from '@/core/widgets/notice/done'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'

export function CgSignupSuccessPage() {
  const page = usePage()
  const goHome = () => page.go(routes.cg_home.at())
  useBackQuestion(goHome)
  return (
    <QVScaffold showBack={false} foot={<BaseButton wide onPressed={goHome}>我的主页</BaseButton>}>
      <Done title="恭喜!"><p>您已注册成为我们的初级照护师</p></Done>
    </QVScaffold>
  )
}
