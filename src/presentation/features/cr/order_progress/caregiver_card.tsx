import { usePage } from '@/core/navigation/page'
import { toDecimalString } from '@/core/utils/money'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { NetworkImage } from '@/core/widgets/network_image'
import type { CrOrderProgressResponse } from '@/data/cr/order_progress/cr_order_progress_records'
import { ReachButtons } from '@/presentation/common/order/reach_buttons'
import { Card } from '@/presentation/frame/card/card'
import Person from '~icons/material-symbols/person-outline-rounded'

import styles from './caregiver_card.module.css'
import { CgInfoBS } from './cg_info_sheet'

export function CaregiverCard({ order }: { order: CrOrderProgressResponse }) {
  const page = usePage()
  const { cgName, cgLevelName, cgScore, cgAvatar, cgPhoneNumber } = order
  const openInfo = () => void page.showSheet((sheet) => <CgInfoBS onClose={() => sheet.close()} />)
  return (
    <Card actions={<BaseOutlinedButton onPressed={openInfo}>查看照护师信息</BaseOutlinedButton>}>
      <div className={styles.caregiver}>
        <NetworkImage className={styles.avatar} src={cgAvatar} fallback={<Person className={styles.avatar} aria-hidden />} />
        <div className={styles.about}>
          <h2 className={styles.name}>{cgName}</h2>
          <p>{cgLevelName}</p>
          <p>评分 {cgScore !== null && toDecimalString(cgScore)}</p>
        </div>
        <ReachButtons phone={cgPhoneNumber} />
      </div>
    </Card>
  )
}
