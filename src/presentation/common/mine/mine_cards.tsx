import type { ComponentType, SVGProps } from 'react'

import { usePage } from '@/core/navigation/page'
import type { UserRole } from '@/domain/user_role'
import { Card, CardRow } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'
import Info from '~icons/material-symbols/info-outline-rounded'
import Policy from '~icons/material-symbols/policy-outline-rounded'
import Settings from '~icons/material-symbols/settings-outline-rounded'
import SupportAgent from '~icons/material-symbols/support-agent-rounded'

import styles from './mine_cards.module.css'

interface SettingItemModel {
  readonly icon?: ComponentType<SVGProps<SVGSVGElement>>
  readonly title: string
  readonly location: string
}

const entrances: Record<UserRole, readonly SettingItemModel[]> = {
  guest: [
    { title: '我的订单', location: routes.login_account.at() },
    { title: '我的钱包', location: routes.login_account.at() },
  ],
  cr: [
    { title: '个人资料', location: routes.cr_profile.at() },
    { title: '我的健康', location: routes.cr_my_health.at() },
    { title: '我的订单', location: routes.cr_order_my.at() },
    { title: '我的钱包', location: routes.cr_my_wallet.at() },
    { title: '我的会员', location: routes.cr_my_membership.at() },
    { title: '下单设置', location: routes.cr_order_setting.at() },
  ],
  cg: [
    { title: '个人资料', location: routes.cg_profile.at() },
    { title: '我的课程', location: routes.cg_my_course.at() },
    { title: '接单设置', location: routes.cg_order_setting.at() },
    { title: '我的订单', location: routes.cg_my_order.at() },
    { title: '我的钱包', location: routes.cg_my_wallet.at() },
    { title: '我的等级', location: routes.cg_my_level.at() },
  ],
}

const settings: readonly SettingItemModel[] = [
  { icon: Policy, title: '条款协议', location: routes.guest_agreements.at() },
  { icon: SupportAgent, title: '联系我们', location: routes.guest_contact_us.at() },
  { icon: Info, title: '关于我们', location: routes.guest_about_us.at() },
  { icon: Settings, title: '通用设置', location: routes.share_common_setting.at() },
]

/** Links to what belongs to the person, such as their orders. Each role has others. */
export const QVCommonMineEntranceCard = ({ userRole }: { userRole: UserRole }) =>
  <SettingItems items={entrances[userRole]} />

/** Links that are the same for all roles. */
export const QVCommonMineSettingCard = () => <SettingItems items={settings} />

function SettingItems({ items }: { items: readonly SettingItemModel[] }) {
  const page = usePage()
  return (
    <Card>
      {items.map(({ icon: Icon, title, location }) => (
        <CardRow key={title} onTap={() => void page.push(location)}>
          <span className={styles.icon}>{Icon && <Icon aria-hidden />}</span>
          <span className={styles.title}>{title}</span>
        </CardRow>
      ))}
    </Card>
  )
}
