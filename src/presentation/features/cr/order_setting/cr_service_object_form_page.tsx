import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { look } from '@/core/network/look'
import { addTo, settled, settledOnce } from '@/core/network/settled'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useScope, useWatch } from '@/core/state/react'
import { formatAddress } from '@/core/utils/address_utils'
import { same } from '@/core/utils/same'
import { validatePhone, validateWeight } from '@/core/utils/validation_utils'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { usePress } from '@/core/widgets/buttons/use_press'
import { ask } from '@/core/widgets/dialogs/ask'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { crServiceObjectRepositoryProvider } from '@/data/cr/service_object/cr_service_object_repository'
import { shareMapRepositoryProvider } from '@/data/share/map/map_repository'
import { AddressFields, locateAddress } from '@/presentation/common/profile/address_fields'
import { EmergencyContactFields } from '@/presentation/common/profile/emergency_contact_fields'
import {
  dateOf, digitsOf, PersonFields, personRules, withoutCountryCode,
} from '@/presentation/common/profile/person_fields'
import type { AddressSelectionResult } from '@/presentation/common/region/address_selection'
import { SwitchRow } from '@/presentation/frame/card/choice_rows'
import { FormCard } from '@/presentation/frame/form/form_card'
import { FormPage } from '@/presentation/frame/form/form_page'
import { filled, type Texts, useForm } from '@/presentation/frame/form/use_form'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import type { RouteArgs } from '@/presentation/routes'

import { crServiceObjectDetailProvider, crServiceObjectProvider, type StoredPerson } from './people_providers'

const rules = {
  name: filled('请输入姓名'),
  ...personRules,
  weight: validateWeight,
  phone: validatePhone,
  addressDetail: () => null, // may be empty
  emergencyContactName: filled('请输入联系人姓名'),
  emergencyContactPhone: validatePhone,
}

/** Adds a person for whom services are booked, or changes one. When it closes after saving, the caller gets the name. */
export function CrServiceObjectFormPage({ serviceObjectId }: RouteArgs<'cr_service_object_form'>) {
  return serviceObjectId ? <StoredPersonPage /> : <PersonForm />
}

function StoredPersonPage() {
  const person = useWatch(crServiceObjectDetailProvider, ({ data }) => data)
  if (person) return <PersonForm person={person} />
  return <QVScaffold title="服务对象"><LoadedView of={crServiceObjectDetailProvider}>{() => null}</LoadedView></QVScaffold>
}

/** A missing text is `undefined`. The form would show an empty one as a mistake at once. */
const textsOf = ({ name, gender, birthday, weight, phoneNumber, address, emergencyName, emergencyPhoneNumber }: StoredPerson) => ({
  name: name || undefined,
  gender: gender || undefined,
  birthday: dateOf(birthday ?? '') || undefined,
  weight: weight?.toString(),
  phone: withoutCountryCode(phoneNumber ?? '') || undefined,
  addressDetail: address.addressDetail,
  emergencyContactName: emergencyName || undefined,
  emergencyContactPhone: withoutCountryCode(emergencyPhoneNumber ?? '') || undefined,
}) satisfies Record<keyof typeof rules, string | undefined>

function PersonForm({ person }: { person?: StoredPerson }) {
  const page = usePage()
  const scope = useScope()
  const people = useWatch(crServiceObjectRepositoryProvider)
  const maps = useWatch(shareMapRepositoryProvider)
  const list = useNotifier(crServiceObjectProvider)
  const stored = useNotifier(crServiceObjectDetailProvider)
  const form = useForm(rules, useState<Texts<keyof typeof rules>>(person ? textsOf(person) : {}))
  const [region, setRegion] = useState<AddressSelectionResult>()
  const [isDefault, setDefault] = useState(person?.setDefault ?? false)

  const additions = async () => (await people.getServiceObjects()).myAdditions ?? []
  const finish = async (message: string) => {
    UIHelpers.showToast(message)
    await look(() => list.load()) // the old list would look as if nothing had been changed
    page.close(form.texts.name)
  }
  const save = async () => {
    const { texts } = form
    const place = await locateAddress(maps, region, texts.addressDetail, person?.address)
    const send = () => people.updateServiceObject({
      id: person?.id?.toString(),
      name: texts.name,
      gender: texts.gender,
      birthday: digitsOf(texts.birthday),
      weight: texts.weight,
      phoneNumber: texts.phone,
      provinceId: place.provinceId?.toString(),
      cityId: place.cityId?.toString(),
      districtId: place.districtId?.toString(),
      detailAddress: place.addressDetail,
      latitude: place.latitude,
      longitude: place.longitude,
      emergencyName: texts.emergencyContactName,
      emergencyPhoneNumber: texts.emergencyContactPhone,
      setDefault: isDefault,
    })
    const isIn = async () => {
      await stored.load()
      const { data } = stored.state
      return data !== null && same(textsOf(data), texts) && (data.setDefault ?? false) === isDefault
        && (!region || data.address.region === formatAddress(region))
    }
    if (person) await settled(send, isIn)
    else {
      try {
        await addTo(additions, send, ({ fullName }) => fullName === texts.name)
      } catch (error) {
        scope.invalidate(crServiceObjectProvider) // the old list would look as if nobody had been added
        throw error
      }
    }
    await finish(person ? '更新成功' : '添加成功')
  }
  const [isDeleting, remove] = usePress(async () => {
    const question = { title: '确认删除？', text: '删除后无法恢复，请谨慎操作', yes: '删除', no: '取消' }
    if (!await ask(page, question)) return
    const isGone = async () => (await additions()).every(({ id }) => id !== person?.id)
    await settledOnce(() => people.deleteServiceObject(String(person?.id)), isGone)
    await finish('删除成功')
  })
  return (
    <FormPage
      title="服务对象"
      heading={person ? '编辑服务对象' : '添加服务对象'}
      submitText="确认"
      canSubmit={!isDeleting}
      check={form.check}
      onSubmit={save}
      beside={person && <BaseOutlinedButton wide isLoading={isDeleting} onPressed={remove}>删除</BaseOutlinedButton>}
    >
      <FormCard>
        <BaseTextField {...form.field('name')} labelText="姓名" />
        <PersonFields form={form} />
        <BaseTextField {...form.field('weight')} kind="money" labelText="体重(kg)" />
        <BaseTextField {...form.field('phone')} kind="phone" labelText="联系电话" />
      </FormCard>
      <FormCard title="地址">
        <AddressFields form={form} region={region} stored={person?.address} onRegionChosen={setRegion} />
      </FormCard>
      <EmergencyContactFields form={form} />
      <FormCard><SwitchRow checked={isDefault} onChanged={setDefault}>设为默认服务对象</SwitchRow></FormCard>
    </FormPage>
  )
}
