import { validateBirthDate, validateHeight, validateWeight } from '@/core/utils/validation_utils'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { QVDropdownField } from '@/core/widgets/fields/qv_dropdown_field'
import { filled, type Form } from '@/presentation/frame/form/use_form'

export const personRules = { gender: filled('请选择性别'), birthday: validateBirthDate }
export const measureRules = { height: validateHeight, weight: validateWeight }
export const basicRules = { ...personRules, ...measureRules }

const genders = ['男', '女'].map((gender) => ({ value: gender, label: gender }))

export const PersonFields = ({ form }: { form: Form<keyof typeof personRules> }) => (
  <>
    <QVDropdownField {...form.field('gender')} labelText="性别" items={genders} />
    <BaseTextField {...form.field('birthday')} kind="date" labelText="生日" hintText="年/月/日" />
  </>
)

export const MeasureFields = ({ form }: { form: Form<keyof typeof measureRules> }) => (
  <>
    <BaseTextField {...form.field('height')} kind="digits" maxLength={3} labelText="身高(cm)" />
    <BaseTextField {...form.field('weight')} kind="digits" maxLength={3} labelText="体重(kg)" />
  </>
)

/** "1950/01/02" as the servers take it: "19500102". */
export const digitsOf = (date = ''): string => date.replace(/\D/g, '')

/** "19500102" or "1950-01-02", as a server tells it, in the form of the field: "1950/01/02". */
export const dateOf = (date: string): string => {
  const digits = digitsOf(date)
  return digits.length < 8 ? date.trim().replaceAll('-', '/') : digits.replace(/^(\d{4})(\d{2})(\d{2}).*/, '$1/$2/$3')
}

/** The eleven digits of a number that may have blanks, and "+86" or "86" before it. */
export const withoutCountryCode = (phone: string): string =>
  phone.replace(/\s/g, '').replace(/^(\+86|86(?=\d{11}$))/, '')
