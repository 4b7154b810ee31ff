import { useState } from 'react'

import { validateBirthDate, validateHeight, validatePhone } from '@/core/utils/validation_utils'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { CodeField } from '@/core/widgets/fields/code_field'
import { PasswordField } from '@/core/widgets/fields/password_field'
import { QVDropdownField } from '@/core/widgets/fields/qv_dropdown_field'
import { countCharacters } from '@/core/widgets/fields/text_edit'
import { useSuggestions } from '@/core/widgets/fields/use_suggestions'
import { OptionRow } from '@/core/widgets/option_row/option_row'
import { FormCard } from '@/presentation/frame/form/form_card'
import { filled, useForm } from '@/presentation/frame/form/use_form'
import Search from '~icons/material-symbols/search'

import { Sample } from './sample'

const genders = [{ value: '男', label: '男' }, { value: '女', label: '女' }]
const hospitals = ['华山医院', '瑞金医院', '仁济医院', '中山医院']
const rules = { name: filled('姓名不能为空'), birthday: validateBirthDate, height: validateHeight }

function HospitalSearch() {
  const [name, setName] = useState('')
  const hospital = useSuggestions(async (text) => hospitals.filter((hospital) => hospital.includes(text)))
  const choose = (name: string) => {
    setName(name)
    hospital.end()
  }
  return (
    <Sample name="useSuggestions" use="What a server finds while a person types: one second after the last key.">
      <BaseTextField
        kind="search"
        labelText="搜索医院"
        hintText="请输入医院名称"
        prefixIcon={<Search />}
        value={name}
        onChanged={(text, composing) => {
          setName(text)
          hospital.onChanged(text, composing)
        }}
        helperText={hospital.state === 'success' && !hospital.found.length ? '没有找到这家医院' : undefined}
      />
      {hospital.found.map((name) => <OptionRow key={name} onTap={() => choose(name)}>{name}</OptionRow>)}
    </Sample>
  )
}

export function FieldSamples() {
  const [phone, setPhone] = useState('')
  const [report, setReport] = useState('')
  const [gender, setGender] = useState<string | null>(null)
  const form = useForm(rules, useState({}))
  return (
    <>
      <Sample
        name="BaseTextField"
        use="Every line of text. `kind` picks the keyboard, the form and the limit; `value` replaces the text only when it changes to something else."
      >
        <BaseTextField
          kind="phone"
          labelText="请输入手机号"
          value={phone}
          onChanged={setPhone}
          errorText={phone && validatePhone(phone)}
        />
        <BaseTextField labelText="手术位置" hintText="如手部，膝盖等" helperText="例如: 骨科" />
        <BaseTextField kind="money" aria-label="提现金额" prefixIcon="¥" />
        <BaseTextField labelText="姓名" value="王小明" enabled={false} />
        <BaseTextField
          multiline
          labelText="简要工作描述"
          maxLength={200}
          value={report}
          onChanged={setReport}
          helperText={`剩余可输入 ${200 - countCharacters(report)} 字`}
        />
      </Sample>
      <Sample name="CodeField" use="The code of a text message, with the button that has one sent, once a minute.">
        <CodeField labelText="请输入验证码" canSend={!validatePhone(phone)} onSend={async () => setPhone('')} />
      </Sample>
      <HospitalSearch />
      <Sample name="useForm" use="Fields with a rule each: they tell what is wrong from the first change on.">
        <FormCard>
          <BaseTextField {...form.field('name')} labelText="姓名" />
          <BaseTextField {...form.field('birthday')} kind="date" labelText="生日" hintText="年/月/日" />
          <BaseTextField {...form.field('height')} kind="digits" maxLength={3} labelText="身高(cm)" />
        </FormCard>
        <BaseButton enabled={form.isComplete} onPressed={() => {}}>继续</BaseButton>
      </Sample>
      <Sample name="PasswordField" use="Passwords, with an eye. With kind=&quot;digits&quot; and maxLength={6} a payment password.">
        <PasswordField labelText="请输入密码" autoComplete="current-password" errorText={null} />
        <PasswordField labelText="请输入6位付款密码" kind="digits" maxLength={6} errorText="两次输入的密码不匹配" />
      </Sample>
      <Sample name="QVDropdownField" use="One of a few fixed choices inside a form.">
        <QVDropdownField
          labelText="性别"
          items={genders}
          value={gender}
          onChanged={setGender}
          errorText={gender ? null : '请选择性别'}
        />
      </Sample>
    </>
  )
}
