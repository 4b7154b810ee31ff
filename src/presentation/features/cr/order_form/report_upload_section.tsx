import { Card } from '@/presentation/frame/card/card'

import { Material } from './material'
import { OrderSection } from './order_section'
import styles from './order_section.module.css'

/** Photos of earlier check-ups, if there are any. */
export const CrReportUploadWidget = () => (
  <OrderSection of="reportUpload" title="上传体检报告(可选)">
    {() => <Card className={styles.stack}><Material /></Card>}
  </OrderSection>
)
