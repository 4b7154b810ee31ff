import { usePage } from '@/core/navigation/page'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { keyed } from '@/core/widgets/keyed'
import type { MyHealth } from '@/data/cr/home/cr_home_records'
import { Card } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'
import Smile from '~icons/material-symbols/sentiment-satisfied-outline-rounded'

import styles from './cr_health_widget.module.css'

export function CRHealthWidget({ health }: { health: MyHealth | null }) {
  const page = usePage()
  const more = (
    <BaseOutlinedButton onPressed={() => void page.push(routes.cr_my_health.at())}>查看更多</BaseOutlinedButton>
  )
  if (!health) return <Card title="我的健康" actions={more}>暂无健康数据</Card>
  return (
    <Card title="我的健康" actions={more}>
      <p className={styles.summary}><Smile aria-hidden />{health.title}</p>
      {keyed(health.tips ?? [], (tip) => tip).map(([key, tip]) => <p key={key} className={styles.tip}><span>· </span>{tip}</p>)}
    </Card>
  )
}
