import { usePage } from '@/core/navigation/page'
import type { PickedPhoto } from '@/core/services/image_compression'
import { useWatch } from '@/core/state/react'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { halfWidth } from '@/core/widgets/fields/text_edit'
import { PhotoImage } from '@/core/widgets/image_preview/photo_image'
import { cgSignupRepositoryProvider } from '@/data/cg/signup/cg_signup_repository'
import { pickPhoto } from '@/presentation/common/pictures/pick_photo'
import { digitsOf, MeasureFields, measureRules, PersonFields, personRules } from '@/presentation/common/profile/person_fields'
import { draft, useDraft } from '@/presentation/frame/form/draft'
import { FormCard } from '@/presentation/frame/form/form_card'
import { FormPage } from '@/presentation/frame/form/form_page'
import { filled, type Texts, useForm } from '@/presentation/frame/form/use_form'
import { routes } from '@/presentation/routes'

import styles from './cg_signup_info_base_page.module.css'
import { useNextStep } from './use_next_step'

const rules = {
  name: filled('姓名不能为空'),
  ...personRules,
  ...measureRules,
  idCardNumber: (text?: string | null) => {
    if (!text) return '身份证号码不能为空'
    return /^\d{17}[\dX]$/.test(text) ? null : '请输入18位身份证号码'
  },
}

const textsDraft = draft<Texts<keyof typeof rules>>({})
const frontDraft = draft<PickedPhoto | undefined>(undefined)
const backDraft = draft<PickedPhoto | undefined>(undefined)

/** The last place may be an X. */
const idCard = (text: string) => halfWidth(text).toUpperCase().replace(/[^\dX]/g, '')

/** The second step: who the caregiver is, with both sides of the ID card. */
export function CgSignupInfoBasePage() {
  const signup = useWatch(cgSignupRepositoryProvider)
  const goOn = useNextStep('cgPersonalInfoContact', routes.cg_signup_info_contact.at())
  const form = useForm(rules, useDraft(textsDraft))
  const [front, setFront] = useDraft(frontDraft)
  const [back, setBack] = useDraft(backDraft)

  const save = async () => {
    if (!front || !back) return
    const { gender = '', birthday, height, weight, ...info } = form.texts
    await signup.setBaseInfo({
      ...info, gender, birthday: digitsOf(birthday), heightCm: Number(height), weightKg: Number(weight),
    })
    await signup.uploadIdImages(front, back)
    goOn()
  }
  return (
    <FormPage heading="请完善基本个人信息" step="第1步，共4步" canSubmit={form.isComplete && !!front && !!back} onSubmit={save}>
      <FormCard>
        <BaseTextField {...form.field('name')} labelText="姓名" />
        <PersonFields form={form} />
        <MeasureFields form={form} />
        <BaseTextField
          {...form.field('idCardNumber')}
          labelText="身份证号码"
          format={idCard}
          maxLength={18}
          enterKeyHint="done"
        />
      </FormCard>
      <CardSide title="身份证人像面" photo={front} onPicked={setFront} />
      <CardSide title="身份证国徽面" photo={back} onPicked={setBack} />
    </FormPage>
  )
}

interface CardSideProps {
  title: string
  photo: PickedPhoto | undefined
  onPicked: (photo: PickedPhoto) => void
}

function CardSide({ title, photo, onPicked }: CardSideProps) {
  const page = usePage()
  const pick = async () => {
    const picked = await pickPhoto(page, { title: '上传身份证', purpose: '拍摄证件或资料图片' })
    if (picked) onPicked(picked)
  }
  return (
    <FormCard title={title}>
      {photo && <PhotoImage className={styles.photo} image={photo} alt={title} />}
      <BaseOutlinedButton wide aria-label={`上传${title}`} onPressed={pick}>上传</BaseOutlinedButton>
    </FormCard>
  )
}
