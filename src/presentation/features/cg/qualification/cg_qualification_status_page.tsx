import { usePage } from '@/core/navigation/page'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { CgQualificationStatus } from '@/domain/cg_level'
import { Card } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import Missing from '~icons/material-symbols/error-outline-rounded'
import Pending from '~icons/material-symbols/pending-outline-rounded'

import { cgQualificationStatusProvider } from './cg_qualification_status_provider'
import styles from './qualification.module.css'

/** Whether a caregiver has proven their qualification. */
export function CgQualificationStatusPage() {
  const page = usePage()
  const start = <BaseButton onPressed={() => void page.push(routes.cg_qualification.at())}>立即认证</BaseButton>
  return (
    <QVScaffold title="资格认证">
      <LoadedView of={cgQualificationStatusProvider}>
        {(status) => {
          const isMissing = status === CgQualificationStatus.notCertified
          return (
            <Card actions={isMissing && start}>
              <h2 className={styles.status}>{isMissing ? <Missing aria-hidden /> : <Pending aria-hidden />}{status.title}</h2>
              <p>{status.description}</p>
            </Card>
          )
        }}
      </LoadedView>
    </QVScaffold>
  )
}
