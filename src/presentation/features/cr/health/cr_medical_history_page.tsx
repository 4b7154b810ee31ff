import { usePage, useSeenAgain } from '@/core/navigation/page'
import { useNotifier } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Notice } from '@/core/widgets/notice/notice'
import { VisitRows } from '@/presentation/features/cr/common/visit_rows'
import { Card } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import Health from '~icons/material-symbols/medical-information-outline-rounded'

import { crMedicalHistoryProvider } from './cr_health_providers'

/** Every visit to a doctor that is on record. */
export function CrMedicalHistoryPage() {
  const page = usePage()
  const history = useNotifier(crMedicalHistoryProvider)
  useSeenAgain(() => history.load())
  const open = (recordId: number) => void page.push(routes.cr_medical_record.at({ recordId }))
  return (
    <QVScaffold
      title="就诊历史"
      foot={<BaseButton wide onPressed={() => void page.push(routes.cr_medical_record_edit.at())}>添加就诊记录</BaseButton>}
    >
      <LoadedView of={crMedicalHistoryProvider} coming={<Coming as="rows" />} empty={<Notice icon={Health}>暂无就诊历史</Notice>}>
        {(visits) => <Card><VisitRows visits={visits} onOpen={open} /></Card>}
      </LoadedView>
    </QVScaffold>
  )
}
