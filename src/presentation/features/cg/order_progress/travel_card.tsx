import { useEffect, useState } from 'react'

import type { Page } from '@/core/navigation/navigator'
import { usePage } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useScope } from '@/core/state/react'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { ask } from '@/core/widgets/dialogs/ask'
import type { CgOrderTask } from '@/data/cg/order_progress/cg_order_progress_records'
import { TaskCode } from '@/domain/task_code'
import { onAppReturn } from '@/platform/app_return'
import { type PermissionStatus, permissionStatus } from '@/platform/permissions'
import { LiveMap } from '@/presentation/common/map/live_map'
import { leadToSettings } from '@/presentation/common/permissions/lead_to_settings'
import { locate, type Position } from '@/presentation/features/cg/common/locate'

import { type CgOrderProgress, cgOrderProgressProvider, wayOf } from './cg_order_progress_notifier'
import { navigateTo } from './navigation'
import styles from './travel_card.module.css'
import { pictureOfTrip, placesOf } from './trip_picture'

async function explain(page: Page, permission: PermissionStatus): Promise<void> {
  const text = '位置服务未开启，无法获取您的位置信息，可能导致功能无法正常使用'
  const question = { title: '未开启位置服务', text, yes: '去开启', no: '取消' }
  if (permission === 'granted' && await ask(page, question)) await leadToSettings()
}

/** A way that the caregiver has to go: first they set out, then they arrive. */
export function TravelCard({ data, task: { taskId } }: { data: CgOrderProgress; task: CgOrderTask }) {
  const page = usePage()
  const scope = useScope()
  const progress = useNotifier(cgOrderProgressProvider)
  const [position, setPosition] = useState<Position | null>(null)
  const { orderDetail } = data
  const isOnTheWay = data.onTheWayTaskId === taskId
  const way = wayOf(taskId, orderDetail)
  const isToHospital = way === TaskCode.goToHospital.id
  const address = (isToHospital ? orderDetail.hospitalAddress || orderDetail.hospitalName : orderDetail.crProfileAddress) ?? ''

  // Once for each way, and again when the caregiver comes back from the settings or the map.
  useEffect(() => {
    const find = (mayExplain: boolean) => void locate(page, scope, mayExplain ? explain : undefined).then((found) => {
      if (found) setPosition(found)
    })
    find(true)
    return onAppReturn(() => find(false))
  }, [page, scope])

  const setOut = async () => {
    const isAllowed = await permissionStatus('location') === 'granted' // else the caregiver is asked for it first
    const locating = isAllowed ? UIHelpers.showLoading('定位中...', { holds: false }) : null
    const here = await locate(page, scope, position ? undefined : explain).finally(() => locating?.dismiss()) ?? position
    if (!here) return // the caregiver has just been told why
    setPosition(here)
    await progress.setOut(taskId, here)
  }
  const arrive = async () => {
    const text = isToHospital ? '此操作将提醒用户您已抵达指定医院地址' : '此操作将提醒用户您已抵达指定地址'
    if (!await ask(page, { title: '确认抵达', text, yes: '确定', no: '取消' })) return
    await progress.completeOrderTask(taskId)
    UIHelpers.showToast('已确认抵达')
  }
  const navigate = async () => {
    const { home, hospital } = placesOf(orderDetail)
    if (!await navigateTo(page, address, isToHospital ? hospital : home)) UIHelpers.showToast('无法打开地图应用')
  }
  return (
    <>
      <LiveMap className={styles.map} {...pictureOfTrip(orderDetail, way, position)} />
      <p className={styles.address}>{address}</p>
      <div className={styles.actions}>
        {isOnTheWay ? (
          <>
            <BaseOutlinedButton onPressed={arrive}>确认抵达</BaseOutlinedButton>
            <BaseButton onPressed={navigate}>开始导航</BaseButton>
          </>
        ) : <BaseButton wide onPressed={setOut}>开始出发</BaseButton>}
      </div>
    </>
  )
}
