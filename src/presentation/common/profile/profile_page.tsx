import type { ReactNode } from 'react'

import { usePage } from '@/core/navigation/page'
import type { LoadNotifier } from '@/core/state/load_notifier'
import type { NotifierProvider } from '@/core/state/provider'
import { formattedYMDTime } from '@/core/utils/date_texts'
import { classNames } from '@/core/widgets/class_names'
import { ask } from '@/core/widgets/dialogs/ask'
import { EmailAddress } from '@/core/widgets/email_address'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Card, CardRow } from '@/presentation/frame/card/card'
import { FormCard } from '@/presentation/frame/form/form_card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import AddCircle from '~icons/material-symbols/add-circle-rounded'

import { type basicRules, digitsOf } from './person_fields'
import { ProfileAvatarImage } from './profile_avatar_image'
import styles from './profile_page.module.css'

type Text = string | null

/** The part of the profile that both roles have. */
export interface Profile {
  readonly user: {
    readonly name: Text
    readonly phone: Text
    readonly gender: Text
    readonly birthday: Text
    readonly heightCm: Text
    readonly weightKg: Text
    readonly email: Text
    readonly cityName: Text
    /** Shown if there is no city. */
    readonly provinceName?: Text
    readonly detailAddress: Text
    readonly emergencyContactName: Text
    readonly emergencyContactPhone: Text
  } | null
  readonly information: { readonly avatarImageUrl: Text } | null
}

interface Props<T> {
  userRole: 'cr' | 'cg'
  of: NotifierProvider<LoadNotifier<T>>
  /** Further cards, which only this role has. */
  children?: ReactNode
}

const missing = <span className={styles.missing}>点击添加</span>

/** A person's own profile. A tap on a part of it opens the page that changes it. */
export function ProfilePage<T extends Profile>({ userRole, of, children }: Props<T>) {
  const page = usePage()
  const open = (part: 'avatar' | 'basic_info' | 'address' | 'emergency_contact') =>
    void page.push(routes[`${userRole}_profile_${part}`].at())

  const changePhone = async (phone: Text | undefined) => {
    const question = { title: '是否更换手机号码？', text: '更换手机号需要验证当前手机号', yes: '继续', no: '取消' }
    if (!phone || await ask(page, question)) void page.push(routes[`${userRole}_change_phone`].at())
  }
  return (
    <QVScaffold title="个人资料">
      <LoadedView of={of} coming={<Coming as="rows" />}>
        {({ user, information }) => (
          <>
            <Card>
              <button type="button" className={styles.avatar} aria-label="更换头像" onClick={() => open('avatar')}>
                <ProfileAvatarImage className={styles.image} image={information?.avatarImageUrl} />
                <AddCircle className={styles.add} />
              </button>
              <CardRow><Facts facts={[['姓名', user?.name]]} /></CardRow>
              <CardRow onTap={() => open('basic_info')}>
                <Facts facts={Object.values(basicFacts(user))} />
              </CardRow>
            </Card>
            <FormCard title="电话号码">
              <CardRow onTap={() => void changePhone(user?.phone)}>
                {user?.phone || missing}
              </CardRow>
            </FormCard>
            <FormCard title="地址">
              <CardRow onTap={() => open('address')}>
                <Address city={user?.cityName ?? user?.provinceName} detail={user?.detailAddress} />
              </CardRow>
            </FormCard>
            <FormCard title="紧急联系人">
              <CardRow onTap={() => open('emergency_contact')}>
                {user?.emergencyContactName || user?.emergencyContactPhone
                  ? <Facts className={styles.contact} facts={[['姓名', user.emergencyContactName], ['电话号码', user.emergencyContactPhone]]} />
                  : missing}
              </CardRow>
            </FormCard>
            {children}
          </>
        )}
      </LoadedView>
    </QVScaffold>
  )
}

const Address = ({ city, detail }: Record<'city' | 'detail', Text | undefined>) =>
  (city || detail ? <span className={styles.lines}><span>{city}</span><span>{detail}</span></span> : missing)

type Fact = readonly [label: string, value: ReactNode]

const emailText = (email: Text | undefined) => (email ? <EmailAddress>{email}</EmailAddress> : '无')

/** A line for each field of `BasicInfoForm`, which a tap on them opens. */
const basicFacts = (user: Profile['user']): Record<keyof typeof basicRules | 'email', Fact> => ({
  gender: ['性别', user?.gender],
  birthday: ['生日', formattedYMDTime(digitsOf(user?.birthday ?? '').slice(0, 8))],
  height: ['身高', user?.heightCm],
  weight: ['体重', user?.weightKg],
  email: ['邮件', emailText(user?.email)],
})

interface FactsProps {
  facts: readonly Fact[]
  className?: string
}

const Facts = ({ facts, className }: FactsProps) => (
  <span className={classNames(styles.facts, className)}>
    {facts.map(([label, value]) => <span key={label} className={styles.fact}><span>{label}</span><span>{value}</span></span>)}
  </span>
)
