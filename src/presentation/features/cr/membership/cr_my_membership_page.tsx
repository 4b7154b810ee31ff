import { type ReactNode, useState } from 'react'

import { usePage, useSeenAgain } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { RoundedInkWell } from '@/core/widgets/buttons/rounded_ink_well'
import { classNames } from '@/core/widgets/class_names'
import { keyed } from '@/core/widgets/keyed'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Spread } from '@/core/widgets/spread/spread'
import type { MembershipBenefitItem, OtherBenefitItem } from '@/data/cr/membership/cr_membership_records'
import { MembershipBenefit, MembershipType, MoreBenefit } from '@/domain/membership'
import { copyText } from '@/platform/clipboard'
import { Card, Head } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import ChevronRight from '~icons/material-symbols/chevron-right-rounded'
import Copy from '~icons/material-symbols/content-copy-outline-rounded'

import { crMyMembershipProvider } from './cr_membership_providers'
import styles from './cr_my_membership_page.module.css'

/** The care receiver's level of membership, and its benefits with the buttons to use them. */
export function CrMyMembershipPage() {
  const membership = useNotifier(crMyMembershipProvider)
  useSeenAgain(() => membership.load())
  return (
    <QVScaffold title="我的会员">
      <LoadedView of={crMyMembershipProvider}>
        {({ membership, list }) => (
          <div className={styles.cards}>
            <Level level={MembershipType.getMembership(membership?.type)} />
            {keyed(list ?? [], ({ type }) => type).map(([key, item]) => <Benefit key={key} item={item} />)}
          </div>
        )}
      </LoadedView>
    </QVScaffold>
  )
}

function Level({ level }: { level: MembershipType | null }) {
  const page = usePage()
  return (
    <header className={styles.head}>
      <strong className={classNames(styles.level, level === MembershipType.senior && styles.highest)}>{level?.label ?? '暂无会员'}</strong>
      {level !== MembershipType.senior && (
        <RoundedInkWell className={styles.upgrade} onTap={() => void page.push(routes.cr_join_membership.at())}>
          <span>升级会员<small>尊享更多福利</small></span><ChevronRight aria-hidden />
        </RoundedInkWell>
      )}
    </header>
  )
}

interface Kind {
  /** Stands below the texts of the benefit. */
  extra?: ReactNode
  onUse?: () => void
  isUsable?: boolean
}

function Benefit({ item }: { item: MembershipBenefitItem }) {
  const page = usePage()
  const { type, uploadVolume, remainCount, serviceId } = item
  const kind = MembershipBenefit.getBenefit(type)
  const book = () => {
    if (serviceId) void page.push(routes.cr_order_place.at({ serviceId: String(serviceId) }))
    else page.go(routes.cr_service.at())
  }
  const free: Kind = { extra: <p>剩余次数：{remainCount ?? 0}</p>, onUse: book, isUsable: (remainCount ?? 0) > 0 }
  const kinds = new Map<MembershipBenefit | null, Kind>([
    [MembershipBenefit.recommend, { extra: <Promotion item={item} /> }],
    [MembershipBenefit.healthRecord, {
      extra: uploadVolume && <p>{uploadVolume}</p>, onUse: () => void page.push(routes.cr_my_health.at()),
    }],
    [MembershipBenefit.orderDiscount, { onUse: () => page.go(routes.cr_service.at()) }],
    [MembershipBenefit.familyMember, { onUse: () => void page.push(routes.cr_family_member_management.at()) }],
    [MembershipBenefit.freeCheckUpAccompany, free],
    [MembershipBenefit.freeMedicalAccompany, free],
  ])
  if (kind === MembershipBenefit.more) return <MoreBenefits item={item} />
  const known = kinds.get(kind)
  return known && <BenefitShell item={item} {...known} />
}

function BenefitShell({ item: { label, title, content, btnText }, extra, onUse, isUsable = true }: Kind & { item: MembershipBenefitItem }) {
  return (
    <section>
      {label && <Head title={label} />}
      <Card actions={btnText && onUse && <BaseButton enabled={isUsable} onPressed={onUse}>{btnText}</BaseButton>}>
        <div className={styles.texts}>
          {title && <h3 className={styles.title}>{title}</h3>}
          {content && <p className={styles.content}>{content}</p>}
          {extra}
        </div>
      </Card>
    </section>
  )
}

function Promotion({ item: { recommendCode, recommendCount } }: { item: MembershipBenefitItem }) {
  const copy = async () => {
    if (await copyText(recommendCode ?? '')) UIHelpers.showToast('已复制推广码')
    else UIHelpers.showToast('复制失败，请长按推广码复制')
  }
  return (
    <Spread end={recommendCode && <IconButton aria-label="复制推广码" onPressed={copy}><Copy /></IconButton>}>
      <span className={styles.line}>我的推广码：<strong className={styles.code}>{recommendCode}</strong></span>
      <span className={styles.line}>已推广人数：{recommendCount}</span>
    </Spread>
  )
}

/** The server also lists robots and smart assistants, which this app doesn't offer. */
const isMachine = ({ title }: OtherBenefitItem) => /智能|机器人/.test(title ?? '')

function MoreBenefits({ item: { label, list } }: { item: MembershipBenefitItem }) {
  const entries = (list ?? []).filter((entry) => !isMachine(entry))
  if (entries.length === 0) return null
  return (
    <section>
      {label && <Head title={label} />}
      <Card>{keyed(entries, ({ title }) => title).map(([key, entry]) => <MoreBenefitsItem key={key} entry={entry} />)}</Card>
    </section>
  )
}

function MoreBenefitsItem({ entry: { type, title, subtitle, content, btnText } }: { entry: OtherBenefitItem }) {
  const page = usePage()
  const [isExpanded, setExpanded] = useState(false)
  const use = () => {
    if (MoreBenefit.getMoreBenefit(type, title) === MoreBenefit.setEmergencyContact) {
      void page.push(routes.cr_profile_emergency_contact.at())
    } else UIHelpers.showInfo('功能开发中')
  }
  return (
    <div className={styles.entry}>
      <RoundedInkWell className={styles.entryHead} aria-expanded={isExpanded} onTap={() => setExpanded(!isExpanded)}>
        {title}<ChevronRight className={classNames(styles.arrow, isExpanded && styles.down)} aria-hidden />
      </RoundedInkWell>
      {isExpanded && (
        <div className={styles.texts}>
          {subtitle && <p>{subtitle}</p>}
          {content && <p className={styles.content}>{content}</p>}
          {btnText && <BaseButton className={styles.use} onPressed={use}>{btnText}</BaseButton>}
        </div>
      )}
    </div>
  )
}
