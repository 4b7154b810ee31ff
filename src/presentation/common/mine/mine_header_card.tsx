import type { ReactNode } from 'react'

import { usePage } from '@/core/navigation/page'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { CgLevel } from '@/domain/cg_level'
import { ProfileAvatarImage } from '@/presentation/common/profile/profile_avatar_image'
import { Card } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'
import AddCircle from '~icons/material-symbols/add-circle-rounded'
import Star from '~icons/material-symbols/star-rounded'
import Premium from '~icons/material-symbols/workspace-premium-rounded'

import styles from './mine_header_card.module.css'

/** What the server knows of a person. Any of it may be missing, and all of it is until the server has answered. */
interface Person {
  readonly name: string | null
  readonly signature: string | null
  readonly avatar: string | null
}

interface CareReceiver extends Person {
  readonly membership: string | null
}

interface Caregiver extends Person {
  readonly cgLevel: number | null
  readonly star: number | null
}

type Props =
  | { userRole: 'guest' }
  | { userRole: 'cr'; mine: CareReceiver | null }
  | { userRole: 'cg'; mine: Caregiver | null }

/** Says who is signed in, and in which role. */
export function QVCommonMineHeaderCard(props: Props) {
  if (props.userRole === 'cr') return <CareReceiverHeader mine={props.mine} />
  if (props.userRole === 'cg') return <CaregiverHeader mine={props.mine} />
  return <GuestHeader />
}

function GuestHeader() {
  const page = usePage()
  return (
    <div className={styles.person}>
      <ProfileAvatarImage />
      <TextButton className={styles.signIn} onPressed={() => void page.push(routes.login_account.at())}>
        点我登录
      </TextButton>
    </div>
  )
}

function CareReceiverHeader({ mine }: { mine: CareReceiver | null }) {
  const page = usePage()
  return (
    <section>
      <div className={styles.person}>
        <ProfileAvatarImage image={mine?.avatar} />
        <Words person={mine} />
      </div>
      <Standing text={mine?.membership} onGo={() => void page.push(routes.cr_my_membership.at())} />
    </section>
  )
}

function CaregiverHeader({ mine }: { mine: Caregiver | null }) {
  const page = usePage()
  /** `null` until the server has answered: before that, the page must not say that the caregiver has no level. */
  const level = mine && CgLevel.fromLevel(mine.cgLevel)
  return (
    <section>
      <div className={styles.person}>
        <button
          type="button"
          className={styles.edit}
          aria-label="修改头像和资料"
          onClick={() => void page.push(routes.cg_profile.at())}
        >
          <ProfileAvatarImage image={mine?.avatar} />
          <AddCircle className={styles.add} />
        </button>
        <Words person={mine}>
          {level && <p className={styles.rating}>{level.label}<Rating star={mine.star ?? 0} /></p>}
        </Words>
      </div>
      <Standing
        text={level?.statusText}
        onGo={level === CgLevel.noLevel ? () => void page.push(routes.cg_training.at()) : undefined}
      />
    </section>
  )
}

function Words({ person, children }: { person: Person | null; children?: ReactNode }) {
  return (
    <div className={styles.words}>
      <h1 className={styles.name}>{person?.name}</h1>
      <p className={styles.signature}>{person?.signature}</p>
      {children}
    </div>
  )
}

/** Shows at least one star if there is any rating. */
function Rating({ star }: { star: number }) {
  const count = star > 0 ? Math.min(Math.max(Math.trunc(star), 1), 5) : 0
  return (
    <span className={styles.stars}>
      评分
      <span role={count ? 'img' : undefined} aria-label={count ? `${count}星` : undefined}>
        {count ? Array.from({ length: count }, (_, index) => <Star key={index} />) : '无'}
      </span>
    </span>
  )
}

/** The care receiver's membership or the caregiver's level, with a button that leads to a better one. */
function Standing({ text, onGo }: { text?: string | null; onGo?: () => void }) {
  return (
    <Card className={styles.standing}>
      <Premium aria-hidden />
      <p>{text}</p>
      {onGo && <BaseButton onPressed={onGo}>立即前往</BaseButton>}
    </Card>
  )
}
