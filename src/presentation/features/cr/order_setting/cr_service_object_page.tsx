import { usePage, useSeenAgain } from '@/core/navigation/page'
import { settled } from '@/core/network/settled'
import { useNotifier, useWatch } from '@/core/state/react'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { keyed } from '@/core/widgets/keyed'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Spread } from '@/core/widgets/spread/spread'
import type { CrServiceObjectResponse, FamilyMemberItem } from '@/data/cr/service_object/cr_service_object_records'
import { crServiceObjectRepositoryProvider } from '@/data/cr/service_object/cr_service_object_repository'
import { Card, CardRow } from '@/presentation/frame/card/card'
import { chooseOne } from '@/presentation/frame/card/choose_one'
import { FormCard } from '@/presentation/frame/form/form_card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import Add from '~icons/material-symbols/add-rounded'

import { crServiceObjectProvider } from './people_providers'

/** The people for whom the care receiver books services, and which of them is the default. */
export function CrServiceObjectPage() {
  const page = usePage()
  const people = useNotifier(crServiceObjectProvider)
  useSeenAgain(() => people.load())
  const add = () => void page.push(routes.cr_service_object_form.at())
  return (
    <QVScaffold title="服务对象" foot={<BaseOutlinedButton wide onPressed={add}><Add aria-hidden />添加</BaseOutlinedButton>}>
      <LoadedView of={crServiceObjectProvider} coming={<Coming as="rows" />}>
        {(people) => (
          <>
            <DefaultPerson {...people} />
            <People title="家庭成员" people={people.familyMembers} />
            <People
              title="我的添加"
              people={people.myAdditions?.filter(({ relationships }) => relationships !== '本人')}
              onTap={(id) => void page.push(routes.cr_service_object_form.at({ serviceObjectId: String(id) }))}
            />
          </>
        )}
      </LoadedView>
    </QVScaffold>
  )
}

function DefaultPerson({ defaultMember, familyMembers, myAdditions }: CrServiceObjectResponse) {
  const page = usePage()
  const repository = useWatch(crServiceObjectRepositoryProvider)
  const list = useNotifier(crServiceObjectProvider)
  const known = [...familyMembers ?? [], ...myAdditions ?? []]
  const isKnown = !defaultMember || known.some(({ id }) => id === defaultMember.id)
  const people = isKnown ? known : [defaultMember, ...known]

  const choose = async () => {
    const chosen = await chooseOne(page, {
      title: '设置默认服务对象',
      items: people.map(({ id, fullName }) => ({ value: id, label: fullName })),
      value: (people.find(({ isDefault }) => isDefault) ?? people[0])?.id,
    })
    if (chosen == null) return
    const isDefault = async () => (await repository.getServiceObjects()).defaultMember?.id === chosen
    await settled(() => repository.setDefaultServiceObject(String(chosen)), isDefault)
    await list.load()
  }
  return (
    <Card title="默认服务对象">
      <Spread end={<BaseButton enabled={people.length > 0} onPressed={choose}>设置</BaseButton>}>
        {defaultMember?.fullName || '暂无默认服务对象'}
      </Spread>
    </Card>
  )
}

interface PeopleProps {
  title: string
  people: readonly FamilyMemberItem[] | null | undefined
  /** For people who can be edited. */
  onTap?: (id: number) => void
}

function People({ title, people, onTap }: PeopleProps) {
  if (!people?.length) return null
  return (
    <FormCard title={title}>
      {keyed(people, ({ id }) => id).map(([key, { id, fullName }]) => (
        <CardRow key={key} onTap={onTap && id !== null ? () => onTap(id) : undefined}>{fullName}</CardRow>
      ))}
    </FormCard>
  )
}
