import { useEffect, useEffectEvent, useState } from 'react'

import { useBackQuestion, usePage } from '@/core/navigation/page'
import { AppException } from '@/core/network/app_exception'
import { addTo, settled } from '@/core/network/settled'
import type { PickedPhoto } from '@/core/services/image_compression'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useScope, useWatch } from '@/core/state/react'
import { formattedYMDTime } from '@/core/utils/date_texts'
import { says } from '@/core/utils/same'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { usePress } from '@/core/widgets/buttons/use_press'
import { pickDay } from '@/core/widgets/calendar/pick_day'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { ChosenField } from '@/core/widgets/fields/chosen_field'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import type { CrMedicalHistoryDetailResponse, Material, MedicalHistory } from '@/data/cr/health/cr_health_records'
import { crHealthRepositoryProvider } from '@/data/cr/health/cr_health_repository'
import { type OrderInProgress, orderInProgressProvider } from '@/presentation/common/order/order_in_progress_provider'
import { Pictures } from '@/presentation/common/pictures/pictures'
import { crHomeProvider } from '@/presentation/features/cr/common/cr_home_notifier'
import { SwitchRow } from '@/presentation/frame/card/choice_rows'
import { FormCard } from '@/presentation/frame/form/form_card'
import { FormPage } from '@/presentation/frame/form/form_page'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import type { RouteArgs } from '@/presentation/routes'

import { crMedicalHistoryProvider, crMedicalRecordProvider, crMyHealthProvider } from './cr_health_providers'
import styles from './cr_medical_record_page.module.css'
import { askToDelete, askToLeave, deleteMaterial, gatherMaterial, picturesOf } from './materials'

/** Adds the record of a visit to a doctor, or changes one. */
export const CrMedicalRecordEditPage = ({ recordId, orderId, serviceName }: RouteArgs<'cr_medical_record_edit'>) =>
  (recordId && recordId > 0 ? <StoredVisitPage /> : <VisitForm order={orderId ? { orderId, serviceName } : undefined} />)

function StoredVisitPage() {
  const visit = useWatch(crMedicalRecordProvider, ({ data }) => data)
  if (visit) return <VisitForm visit={visit} />
  return <QVScaffold title="编辑就诊记录"><LoadedView of={crMedicalRecordProvider}>{() => null}</LoadedView></QVScaffold>
}

/** A picture that was uploaded, but isn't saved in the record yet. The page shows the photo from the phone. */
interface Uploaded {
  readonly photo: File
  readonly address: string
}

/** The query of a picture's address may differ with each answer of the server. */
const fileOf = (address: string | null) => address?.split('?')[0]

interface Props {
  visit?: CrMedicalHistoryDetailResponse
  /** The order from whose page the care receiver has opened this form. */
  order?: OrderInProgress
}

function VisitForm({ visit, order }: Props) {
  const page = usePage()
  const scope = useScope()
  const health = useWatch(crHealthRepositoryProvider)
  const [title, setTitle] = useState(visit?.title ?? '')
  const [date, setDate] = useState(visit?.date ?? '')
  const [content, setContent] = useState(visit?.content ?? '')
  const [stored, setStored] = useState(visit?.materials ?? [])
  const [added, setAdded] = useState<readonly Uploaded[]>([])
  const [unsent, setUnsent] = useState<readonly PickedPhoto[]>([])
  const link = useOrderLink(visit, order)

  const chooseDay = async () => {
    const day = await pickDay(page, { title: '选择日期', first: '2000-01-01', last: '2100-01-01', initial: formattedYMDTime(date) })
    if (day) setDate(day.replaceAll('-', ''))
  }
  const [isUploading, upload] = usePress(async () => {
    const photos = await gatherMaterial(page, unsent, setUnsent)
    if (!photos) return
    setUnsent(photos)
    const addresses = await health.uploadCRMedicalHistoryMaterial(photos)
    if (!addresses.length) throw new AppException('上传失败，请稍后重试')
    setUnsent([])
    const shown = [...stored.map(({ url }) => url), ...added.map(({ address }) => address)]
    setAdded((added) => [...added, ...photos.slice(0, addresses.length)
      .map((photo, index) => ({ photo, address: addresses[index]! }))
      .filter(({ address }) => !shown.includes(address))]) // a server may recognise a picture, and answer its old address
    UIHelpers.showToast('上传成功')
  })
  const remove = async (index: number) => {
    if (!await askToDelete(page)) return
    const material: Material | undefined = stored[index]
    if (!material) setAdded(added.toSpliced(index - stored.length, 1))
    else if (visit?.id == null || material.id === null) throw new AppException('资料ID缺失，无法删除')
    else {
      await deleteMaterial(health, visit.id, material.id)
      setStored(stored.filter((other) => other !== material))
    }
    UIHelpers.showToast('删除成功')
  }
  const save = async () => {
    if (!title.trim()) throw new AppException('请输入就诊项目')
    if (!date) throw new AppException('请选择就诊日期')
    const told = { title: title.trim(), date, content: content.trim() }
    const id = visit?.id
    const send = () => health.updateCRMedicalHistoryDetail({
      id: String(id ?? 0),
      ...told,
      materials: added.length ? added.map(({ address }) => address) : null,
      orderId: link.orderId?.toString(),
    })
    if (id) {
      await settled(send, async () => {
        const now = await health.getCRMedicalHistoryDetail(id)
        return says(now, told) && (now.relatedOrder?.id ?? null) === link.orderId
          && added.every(({ address }) => now.materials.some(({ url }) => fileOf(url) === fileOf(address)))
      })
    } else {
      const isIt = (other: MedicalHistory) => other.title === told.title && formattedYMDTime(other.date) === formattedYMDTime(date)
      try {
        await addTo(() => health.getCRMedicalHistory(), send, isIt)
      } finally {
        // The old lists would look as if nothing had been added.
        scope.invalidate(crMyHealthProvider)
        scope.invalidate(crMedicalHistoryProvider)
      }
    }
    UIHelpers.showToast(visit ? '更新成功' : '创建成功')
    page.close()
  }
  useBackQuestion(isUploading || added.length > 0 ? () => void askToLeave(page) : null)
  return (
    <FormPage title={visit ? '编辑就诊记录' : '新增就诊记录'} submitText="确定" canSubmit={!isUploading} onSubmit={save}>
      <FormCard>
        <BaseTextField labelText="就诊项目" hintText="请输入就诊项目" enterKeyHint="next" value={title} onChanged={setTitle} />
        <ChosenField labelText="日期" hintText="请选择日期" text={formattedYMDTime(date)} onTap={() => void chooseDay()} />
        <BaseTextField labelText="就诊详情" hintText="请输入详情描述" multiline value={content} onChanged={setContent} />
      </FormCard>
      <FormCard title="上传资料">
        <div className={styles.materials}>
          {stored.length + added.length > 0
            ? <Pictures pictures={picturesOf([...stored, ...added])} onRemove={isUploading ? undefined : remove} />
            : <p>暂无资料</p>}
          <BaseOutlinedButton wide isLoading={isUploading} onPressed={upload}>上传</BaseOutlinedButton>
        </div>
      </FormCard>
      {link.row}
    </FormPage>
  )
}

/**
 * The switch that links a visit to the order that was running when the form was opened, even if that order has ended since.
 * If the visit is linked to another order, turning the switch off doesn't remove that link.
 */
function useOrderLink(visit: CrMedicalHistoryDetailResponse | undefined, given: OrderInProgress | undefined) {
  const page = usePage()
  const scope = useScope()
  const home = useNotifier(crHomeProvider)
  const [running, setRunning] = useState(() => given ?? scope.read(orderInProgressProvider))
  const known = visit?.relatedOrder?.id ?? null
  const [choice, setChoice] = useState<boolean>()
  const find = useEffectEvent(async () => {
    if (given) return
    await home.checkOrderProgress()
    setRunning(scope.read(orderInProgressProvider))
  })
  useEffect(() => void page.load(() => find()), [page])

  const isRunning = running.orderId > 0
  const isOn = isRunning && (choice ?? (!visit || known === running.orderId))
  const kept = known === running.orderId ? null : known
  return {
    orderId: isOn ? running.orderId : kept,
    row: isRunning && (
      <FormCard>
        <SwitchRow checked={isOn} onChanged={setChoice}>
          <span>关联就诊记录到当前进行中订单<br /><small>{running.serviceName} 订单号：{running.orderId}</small></span>
        </SwitchRow>
      </FormCard>
    ),
  }
}
