import { useState } from 'react'

import { usePage, useSeenAgain } from '@/core/navigation/page'
import { useNotifier } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import type { CrMyHealthResponse } from '@/data/cr/health/cr_health_records'
import { VisitRows } from '@/presentation/features/cr/common/visit_rows'
import { Card, Head } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'

import { crMyHealthProvider } from './cr_health_providers'
import styles from './cr_my_health_page.module.css'
import person from './health_person.svg'

const NO_ANALYSIS = '暂时数据不足，无法对您的健康情况进行分析。需要上传至少5次真实的就诊报告，和即时数据，以生成有效分析。'

/** What is known of a care receiver's health. */
export function CrMyHealthPage() {
  const health = useNotifier(crMyHealthProvider)
  useSeenAgain(() => health.load())
  return (
    <QVScaffold title="我的健康" scrollable={false}>
      <LoadedView of={crMyHealthProvider}>{(health) => <Health health={health} />}</LoadedView>
    </QVScaffold>
  )
}

function Health({ health: { riskAnalysis, medicalHistory } }: { health: CrMyHealthResponse }) {
  const page = usePage()
  const [isScrolled, setScrolled] = useState(false)
  const [isSmall, setSmall] = useState(false)
  const hasVisits = medicalHistory.length > 0
  return (
    <>
      <div className={styles.overview} data-small={isScrolled || isSmall || undefined}>
        <button type="button" className={styles.person} aria-label={isSmall ? '放大图片' : '缩小图片'} onClick={() => setSmall(!isSmall)}>
          <img src={person} alt="" />
        </button>
        <Card className={styles.risk} title="风险分析"><p>{riskAnalysis?.trim() ? riskAnalysis : NO_ANALYSIS}</p></Card>
      </div>
      <div className={styles.scroller} onScroll={({ currentTarget }) => setScrolled(currentTarget.scrollTop > 0)}>
        <div className={styles.content}>
          <Head title="就诊历史">
            <TextButton onPressed={() => void page.push(routes.cr_medical_history.at())}>查看全部</TextButton>
          </Head>
          <Card actions={!hasVisits && <BaseButton onPressed={() => void page.push(routes.cr_medical_record_edit.at())}>立即添加</BaseButton>}>
            {hasVisits
              ? <VisitRows visits={medicalHistory} onOpen={(recordId) => void page.push(routes.cr_medical_record.at({ recordId }))} />
              : <p>暂无就诊历史</p>}
          </Card>
          <Head title="基本指标" />
          <Card title={hasVisits ? '数据分析中' : '暂无数据'}>
            <p className={styles.note}>
              {hasVisits
                ? '根据您提供就诊历史记录，我们的数据模型会进行分析和展示指标信息，此过程需要时间，请耐心等待'
                : '请添加就诊历史记录，从而我们的数据模型会进行分析和展示指标信息'}
            </p>
          </Card>
        </div>
      </div>
    </>
  )
}
