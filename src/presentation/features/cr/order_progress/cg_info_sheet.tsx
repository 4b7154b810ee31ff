import { useWatch } from '@/core/state/react'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { Labels } from '@/core/widgets/chips/chips'
import { keyed } from '@/core/widgets/keyed'
import { NetworkImage } from '@/core/widgets/network_image'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { Card } from '@/presentation/frame/card/card'
import Person from '~icons/material-symbols/person-outline-rounded'

import styles from './cg_info_sheet.module.css'
import { crOrderProgressProvider } from './cr_order_progress_notifier'

/** What other care receivers say about the caregiver, and what caregivers say about themselves. */
export function CgInfoBS({ onClose }: { onClose: () => void }) {
  const order = useWatch(crOrderProgressProvider, ({ data }) => data?.order)
  const { cgName, cgGender, cgLevelName, cgScore = null, cgAvatar, cgLabels, cgAbout } = order ?? {}
  return (
    <SheetSurface onClose={onClose} foot={<BaseOutlinedButton wide onPressed={onClose}>返回</BaseOutlinedButton>}>
      <div className={styles.content}>
        <div className={styles.caregiver}>
          <NetworkImage className={styles.avatar} src={cgAvatar} fallback={<Person className={styles.avatar} aria-hidden />} />
          <div className={styles.about}>
            <h2 className={styles.name}>{cgName}</h2>
            <p>{cgGender}</p>
            <p>{cgLevelName}</p>
            <p>评分 {cgScore?.toFixed(1)}</p>
          </div>
        </div>
        {cgLabels && cgLabels.length > 0 && <Card title="客人给我的评价"><Labels label="客人给我的评价" texts={cgLabels} /></Card>}
        {cgAbout && cgAbout.length > 0 && (
          <Card title="关于我">{keyed(cgAbout, (line) => line).map(([key, line]) => <p key={key}>{line}</p>)}</Card>
        )}
      </div>
    </SheetSurface>
  )
}
