import { usePage, useSeenAgain } from '@/core/navigation/page'
import { useNotifier } from '@/core/state/react'
import { toMoneyString } from '@/core/utils/money'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { classNames } from '@/core/widgets/class_names'
import { keyed } from '@/core/widgets/keyed'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Spread } from '@/core/widgets/spread/spread'
import type { CrMembershipInfoItem } from '@/data/cr/membership/cr_membership_records'
import { MembershipType } from '@/domain/membership'
import { Card } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'

import { CompareSheet } from './compare_sheet'
import styles from './cr_join_membership_page.module.css'
import { crJoinMembershipProvider } from './cr_membership_providers'

/** The levels of membership, with a button to buy a higher one. */
export function CrJoinMembershipPage() {
  const page = usePage()
  const levels = useNotifier(crJoinMembershipProvider)
  useSeenAgain(() => levels.load())
  const compare = () => void page.showSheet((sheet) => <CompareSheet onClose={() => sheet.close()} />)
  return (
    <QVScaffold title="加入会员">
      <LoadedView of={crJoinMembershipProvider}>
        {({ currentMembership, list }) => (
          <div className={styles.levels}>
            {keyed(list ?? [], ({ type }) => type).map(([key, level]) =>
              <MembershipCard key={key} level={level} current={currentMembership} />)}
            <BaseOutlinedButton wide onPressed={compare}>会员对比</BaseOutlinedButton>
          </div>
        )}
      </LoadedView>
    </QVScaffold>
  )
}

/** The server also lists robots and smart assistants, which this app doesn't offer. */
const isMachine = (benefit: string) => /机器人|助手|智能/.test(benefit)

const inYuan = (price: number) => toMoneyString(price, { decimals: 0 })

function MembershipCard({ level, current }: { level: CrMembershipInfoItem; current: number | null }) {
  const page = usePage()
  const { type, desc, originalPrice, promotionalPrice, benefits } = level
  const known = MembershipType.getMembership(type)
  const price = originalPrice ?? 0
  const now = promotionalPrice ?? price
  const isCurrent = current !== null && current === type
  const join = () => void page.push(routes.cr_purchase_membership.at({ id: type ?? 0 }))
  return (
    <Card
      className={classNames(styles.level, isCurrent && styles.current, known === MembershipType.senior && styles.highest)}
      actions={(current ?? 0) < (known?.id ?? 0) && <BaseOutlinedButton onPressed={join}>我要加入</BaseOutlinedButton>}
    >
      {isCurrent && <p className={styles.strip}>当前会员</p>}
      <Spread end={price <= 0 && <strong>免费</strong>}><h2 className={styles.name}>{desc}</h2></Spread>
      {price > 0 && (
        <p className={styles.price}>
          {Math.abs(now - price) < 0.01
            ? <>年费 ¥{inYuan(price)}</>
            : <><span>年费 ¥<s>{inYuan(price)}</s></span> <span>活动价 ¥<strong>{inYuan(now)}</strong></span></>}
        </p>
      )}
      <ul className={styles.benefits}>
        {keyed((benefits ?? []).filter((benefit) => !isMachine(benefit)), (text) => text).map(([key, text]) =>
          <li key={key}>{text}</li>)}
      </ul>
    </Card>
  )
}
