import { useBackQuestion, usePage } from '@/core/navigation/page'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { Done } from '@/core/widgets/notice/done'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import Premium from '~icons/material-symbols/workspace-premium-rounded'

import styles from './cr_signup_success_page.module.css'

export function CrSignupSuccessPage() {
  const page = usePage()
  const goHome = () => page.go(routes.cr_home.at())
  useBackQuestion(goHome)
  return (
    <QVScaffold
      showBack={false}
      foot={<BaseButton wide onPressed={goHome}>免费使用</BaseButton>}
    >
      <Done title="恭喜!"><p>您已注册成功</p></Done>
      <section className={styles.membership}>
        <Premium className={styles.emblem} aria-hidden />
        <h2>我的会员</h2>
        <p>成为高级晴禾康居会员，享用超多福利。</p>
        <TextButton className={styles.more} onPressed={goHome}>查看更多</TextButton>
      </section>
    </QVScaffold>
  )
}
