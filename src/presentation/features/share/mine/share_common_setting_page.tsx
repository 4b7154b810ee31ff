import { useEffect, useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useScope } from '@/core/state/react'
import { Spread } from '@/core/widgets/spread/spread'
import { type PackageInfo, readPackageInfo } from '@/platform/package_info'
import { checkAndShowUpdateDialog } from '@/presentation/common/update/share_update_helper'
import { Card, CardRow } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'

import styles from './share_common_setting_page.module.css'

/** This many taps on the title show what our support asks people for. */
const TAPS_TO_REVEAL = 5

export function ShareCommonSettingPage() {
  const page = usePage()
  const scope = useScope()
  const [info, setInfo] = useState<PackageInfo>()
  const [taps, setTaps] = useState(0)

  useEffect(() => void readPackageInfo().then(setInfo), [])

  const tapTitle = () => {
    setTaps(taps + 1)
    if (taps + 1 === TAPS_TO_REVEAL) UIHelpers.showInfo('已显示应用信息')
  }
  const findUpdate = () =>
    checkAndShowUpdateDialog(page, scope, { showLoading: true, showErrorToast: true, showLatestToast: true })

  return (
    <QVScaffold title="通用设置" onTitleTap={tapTitle}>
      <div className={styles.cards}>
        <Card>
          <CardRow onTap={findUpdate}>
            <Spread className={styles.version} end={<span className={styles.action}>检查更新</span>}>
              当前版本 <span className={styles.number}>{info?.versionName && `v${info.versionName}`}</span>
            </Spread>
          </CardRow>
        </Card>
        {taps >= TAPS_TO_REVEAL && (
          <Card className={styles.info}>
            <dl>
              <dt>应用名称</dt>
              <dd>{info?.appName}</dd>
              <dt>包名</dt>
              <dd>{info?.packageName}</dd>
            </dl>
          </Card>
        )}
      </div>
    </QVScaffold>
  )
}
