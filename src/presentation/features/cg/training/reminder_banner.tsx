import { useEffect, useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { useNotifier, useScope, useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { cgHomeProvider } from '@/presentation/features/cg/common/cg_home_notifier'
import { Card } from '@/presentation/frame/card/card'
import { storageServiceProvider } from '@/session/auth_provider'

import styles from './reminder_banner.module.css'

const KEY = 'course_register_reminder'
/** In ms. The courses appear first, then the banner. */
const DELAY = 1500

/** Tells a caregiver without certificate where their first courses come from, until they have read it. */
export function ReminderBanner() {
  const page = usePage()
  const scope = useScope()
  const home = useNotifier(cgHomeProvider)
  const isNew = useWatch(cgHomeProvider, ({ data }) => data !== null && data.onboardingStatus !== true)
  const [isDue, setDue] = useState(false)

  useEffect(() => {
    if (!home.state.data) void page.load(() => home.load())
    let timer: ReturnType<typeof setTimeout>
    void scope.read(storageServiceProvider).getBool(KEY).then((isRead) => {
      if (!isRead && page.isOpen) timer = setTimeout(() => setDue(true), DELAY)
    })
    return () => clearTimeout(timer)
  }, [home, page, scope])

  const confirm = async () => {
    await scope.read(storageServiceProvider).setBool(KEY, true)
    setDue(false)
  }
  if (!isNew || !isDue) return null
  return (
    <Card className={styles.banner} actions={<BaseButton onPressed={confirm}>我知道了</BaseButton>}>
      根据您的服务偏好，我们已为您自动注册服务对应照护师基础课程和服务课程
    </Card>
  )
}
