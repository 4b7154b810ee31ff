import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import type { PickedPhoto } from '@/core/services/image_compression'
import { formatAddress } from '@/core/utils/address_utils'
import { same, says } from '@/core/utils/same'
import { validatePhone } from '@/core/utils/validation_utils'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { pickPhoto } from '@/presentation/common/pictures/pick_photo'
import type { AddressSelectionResult } from '@/presentation/common/region/address_selection'
import { EditForm, useEdit } from '@/presentation/frame/form/edit_page'
import { FormCard } from '@/presentation/frame/form/form_card'
import { filled, type Texts, textToSend, useForm, validateEmail } from '@/presentation/frame/form/use_form'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'

import { AddressFields, addressRules } from './address_fields'
import { EmailField } from './email_field'
import { EmergencyContactFields } from './emergency_contact_fields'
import { basicRules, dateOf, digitsOf, MeasureFields, PersonFields } from './person_fields'
import { ProfileAvatarImage } from './profile_avatar_image'
import styles from './profile_forms.module.css'
import type { Profile } from './profile_page'

// The forms by which both roles change their profile, each for an `EditPage`. Each role sends the changes by its own calls.

type User = Profile['user']

interface Props<Told> {
  user: User
  onSave: (told: Told) => Promise<void>
}

/** Requires a text for every field: a forgotten field would be empty whenever the form opens. */
type Filled<Rules> = Record<keyof Rules, string | undefined>

/** As it is sent: the birthday in digits, and no `email` if it is empty and the server has none. */
export type BasicInfo = Texts<keyof typeof basicRules | 'email'> & { readonly birthday: string }

const basicTextsOf = (user: User): Filled<typeof basicRules> => ({
  gender: user?.gender || undefined,
  birthday: dateOf(user?.birthday ?? '') || undefined,
  height: user?.heightCm || undefined,
  weight: user?.weightKg || undefined,
})

export function BasicInfoForm({ user, onSave }: Props<BasicInfo>) {
  const form = useForm(basicRules, useState<Texts<keyof typeof basicRules>>(basicTextsOf(user)))
  const [email, setEmail] = useState(user?.email ?? '')
  const save = () =>
    onSave({ ...form.texts, birthday: digitsOf(form.texts.birthday), email: textToSend(email, user?.email) })
  return (
    <EditForm
      canSubmit={form.isComplete && !validateEmail(email)}
      onSave={save}
      isIn={({ user }: Profile) => says(basicTextsOf(user), form.texts) && (user?.email ?? '') === email}
    >
      <FormCard>
        <PersonFields form={form} />
        <MeasureFields form={form} />
        <EmailField value={email} onChanged={setEmail} />
      </FormCard>
    </EditForm>
  )
}

export interface NewAddress {
  readonly region: AddressSelectionResult
  readonly addressDetail: string
}

const placeOf = (user: User) => user?.cityName ?? user?.provinceName ?? ''

/** The server tells a profile's region in words, without ids. So people choose it anew whenever they change the address. */
export function AddressForm({ user, onSave }: Props<NewAddress>) {
  const form = useForm(addressRules, useState<Texts<'addressDetail'>>({ addressDetail: user?.detailAddress || undefined }))
  const [region, setRegion] = useState<AddressSelectionResult>()
  const place = placeOf(user)
  const save = async () => {
    if (region) await onSave({ region, addressDetail: form.texts.addressDetail ?? '' })
  }
  // The profile may name only the city, not the district: the new address counts as saved only if the profile has changed.
  const isIn = ({ user: now }: Profile) => !same(now, user) && now?.detailAddress === form.texts.addressDetail
    && formatAddress(region).includes(placeOf(now))
  return (
    <EditForm canSubmit={form.isComplete && region !== undefined} onSave={save} isIn={isIn}>
      <FormCard>
        <AddressFields
          form={form}
          region={region}
          stored={{ region: place }}
          regionHelp={place && !region ? '修改地址时请重新选择省/市/区' : undefined}
          onRegionChosen={setRegion}
        />
      </FormCard>
    </EditForm>
  )
}

const contactRules = { emergencyContactName: filled('请输入紧急联系人姓名'), emergencyContactPhone: validatePhone }

const contactTextsOf = (user: User): Filled<typeof contactRules> => ({
  emergencyContactName: user?.emergencyContactName || undefined,
  emergencyContactPhone: user?.emergencyContactPhone || undefined,
})

export function EmergencyContactForm({ user, onSave }: Props<Texts<keyof typeof contactRules>>) {
  const form = useForm(contactRules, useState<Texts<keyof typeof contactRules>>(contactTextsOf(user)))
  return (
    <EditForm
      canSubmit={form.isComplete}
      onSave={() => onSave(form.texts)}
      isIn={({ user }: Profile) => says(contactTextsOf(user), form.texts)}
    >
      <EmergencyContactFields form={form} isWholePage />
    </EditForm>
  )
}

/** The address of the picture without its query, which may differ with each answer of the server. */
const fileOf = (information: Profile['information']) => information?.avatarImageUrl?.split('?')[0]

interface AvatarProps {
  information: Profile['information']
  onSave: (photo: PickedPhoto) => Promise<void>
}

export function AvatarForm({ information, onSave }: AvatarProps) {
  const page = usePage()
  const { title } = useEdit()
  const [photo, setPhoto] = useState<PickedPhoto>()
  const pick = async () => {
    const picked = await pickPhoto(page, { title: '上传头像', purpose: '拍摄头像' })
    if (picked) setPhoto(picked)
  }
  const preview = (
    <div className={styles.preview}>
      <ProfileAvatarImage className={styles.avatar} image={photo ?? information?.avatarImageUrl} />
      <p>{photo ? '预览新头像' : '点击下方按钮更换头像'}</p>
    </div>
  )
  if (!photo) {
    return <QVScaffold title={title} foot={<BaseButton wide onPressed={pick}>更换头像</BaseButton>}>{preview}</QVScaffold>
  }
  return (
    <EditForm
      savedText="头像更新成功"
      onSave={() => onSave(photo)}
      isIn={({ information: now }: Profile) => fileOf(now) !== fileOf(information)}
      beside={<BaseOutlinedButton wide onPressed={pick}>重新选择</BaseOutlinedButton>}
    >
      {preview}
    </EditForm>
  )
}
