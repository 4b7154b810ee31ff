import { useState } from 'react'

import { useBackQuestion, usePage, useSeenAgain } from '@/core/navigation/page'
import { AppException } from '@/core/network/app_exception'
import { look } from '@/core/network/look'
import { addTo, settledOnce } from '@/core/network/settled'
import type { PickedPhoto } from '@/core/services/image_compression'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useWatch } from '@/core/state/react'
import { formattedYMDTime } from '@/core/utils/date_texts'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { usePress } from '@/core/widgets/buttons/use_press'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Spread } from '@/core/widgets/spread/spread'
import type { CrMedicalHistoryDetailResponse, Material } from '@/data/cr/health/cr_health_records'
import { crHealthRepositoryProvider } from '@/data/cr/health/cr_health_repository'
import { Line } from '@/presentation/common/order/order_lines'
import { Pictures } from '@/presentation/common/pictures/pictures'
import { Card } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { type RouteArgs, routes } from '@/presentation/routes'

import { crMedicalRecordProvider } from './cr_health_providers'
import styles from './cr_medical_record_page.module.css'
import { askToDelete, askToLeave, deleteMaterial, gatherMaterial, picturesOf } from './materials'

/** One visit to a doctor. What a family member shares can only be read. */
export function CrMedicalRecordPage({ recordId, isShared }: RouteArgs<'cr_medical_record'>) {
  const page = usePage()
  const health = useWatch(crHealthRepositoryProvider)
  const record = useNotifier(crMedicalRecordProvider)
  const isLoaded = useWatch(crMedicalRecordProvider, ({ data }) => data !== null)
  const [isUploading, upload] = useUpload(recordId)
  useSeenAgain(() => record.load())
  const remove = async () => {
    if (!await askToDelete(page)) return
    const isGone = async () => (await health.getCRMedicalHistory()).every(({ id }) => id !== recordId)
    await settledOnce(() => health.deleteCRMedicalRecord(recordId), isGone)
    UIHelpers.showToast('删除成功')
    page.close()
  }
  const edit = () => void page.push(routes.cr_medical_record_edit.at({ recordId }))
  return (
    <QVScaffold
      title="就诊记录"
      foot={isLoaded && !isShared && <BaseOutlinedButton wide enabled={!isUploading} onPressed={remove}>删除</BaseOutlinedButton>}
    >
      <LoadedView of={crMedicalRecordProvider}>
        {({ title, date, content, materials, relatedOrder }) => (
          <div className={styles.cards}>
            <Card actions={!isShared && <BaseButton enabled={!isUploading} onPressed={edit}>修改</BaseButton>}>
              <Spread end={formattedYMDTime(date)}><strong className={styles.title}>就诊项目：{title}</strong></Spread>
              {content && <p className={styles.content}>{content}</p>}
            </Card>
            <Materials {...{ recordId, materials, isShared, isUploading, upload }} />
            {relatedOrder && <RelatedOrder order={relatedOrder} />}
          </div>
        )}
      </LoadedView>
    </QVScaffold>
  )
}

/** Uploads photos into the record. If that fails, the sheet that asks for photos has them again the next time. */
function useUpload(recordId: number): [isUploading: boolean, upload: () => void] {
  const page = usePage()
  const health = useWatch(crHealthRepositoryProvider)
  const record = useNotifier(crMedicalRecordProvider)
  const [unsent, setUnsent] = useState<readonly PickedPhoto[]>([])
  const [isUploading, upload] = usePress(async () => {
    const photos = await gatherMaterial(page, unsent, setUnsent)
    if (!photos) return
    setUnsent(photos)
    const materials = async () => (await health.getCRMedicalHistoryDetail(recordId)).materials
    try {
      await addTo(materials, () => health.uploadCRMedicalHistoryMaterial(photos, recordId))
      setUnsent([])
      UIHelpers.showToast('上传成功')
    } finally {
      await look(() => record.load()) // until the photos show, the locked button keeps people from adding them twice
    }
  })
  useBackQuestion(isUploading && unsent.length > 0 ? () => void askToLeave(page) : null)
  return [isUploading, upload]
}

interface MaterialsProps {
  recordId: number
  materials: readonly Material[]
  isShared: boolean
  isUploading: boolean
  upload: () => void
}

function Materials({ recordId, materials, isShared, isUploading, upload }: MaterialsProps) {
  const page = usePage()
  const health = useWatch(crHealthRepositoryProvider)
  const record = useNotifier(crMedicalRecordProvider)
  const hasSome = materials.length > 0

  const remove = async (index: number) => {
    if (!await askToDelete(page)) return
    const id = materials[index]?.id
    if (id == null) throw new AppException('资料ID缺失，无法删除')
    await deleteMaterial(health, recordId, id)
    UIHelpers.showToast('删除成功')
    await record.load()
  }
  const add = <BaseButton isLoading={isUploading} onPressed={upload}>{hasSome ? '继续上传' : '立即上传'}</BaseButton>
  return (
    <Card title="上传资料" actions={!isShared && add}>
      {hasSome
        ? <Pictures pictures={picturesOf(materials)} onRemove={isShared || isUploading ? undefined : remove} />
        : <p>暂无记录</p>}
    </Card>
  )
}

const RelatedOrder = ({ order: { id, orderDate } }: { order: NonNullable<CrMedicalHistoryDetailResponse['relatedOrder']> }) => (
  <Card title="服务">
    <Line>就诊记录已关联</Line>
    {id !== null && <Line label="订单号：">{id}</Line>}
    {orderDate && <Line label="订单时间：">{formattedYMDTime(orderDate)}</Line>}
  </Card>
)
