import { usePage } from '@/core/navigation/page'
import { Card, CardRow } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'

export function CrOrderSettingPage() {
  const page = usePage()
  return (
    <QVScaffold title="下单设置">
      <Card><CardRow onTap={() => void page.push(routes.cr_service_object.at())}>服务对象</CardRow></Card>
    </QVScaffold>
  )
}
