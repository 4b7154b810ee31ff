import { useState } from 'react'

import { AppException } from '@/core/network/app_exception'
import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { useWatch } from '@/core/state/react'
import { cgSignupRepositoryProvider } from '@/data/cg/signup/cg_signup_repository'
import { bindCompany, CompanyCodeFields } from '@/presentation/common/profile/company_code_fields'
import { EditForm, EditPage } from '@/presentation/frame/form/edit_page'

const companyCodeProvider = notifierProvider((ref) => {
  const signup = ref.watch(cgSignupRepositoryProvider)
  const code: LoadNotifier<string> = new LoadNotifier(() => signup.getCompanyCode().catch((error: unknown) => {
    const isFirst = code.state.data === null // once a code is saved, a refusal no longer means that there is none
    if (isFirst && error instanceof AppException && error.refused) return '' // the form opens all the same, to enter a code
    throw error
  }))
  return code
}, { autoDispose: true })

export const CgCompanyCodeEditPage = () =>
  <EditPage title="企业代码" of={companyCodeProvider}>{(known) => <CodeForm known={known} />}</EditPage>

function CodeForm({ known }: { known: string }) {
  const signup = useWatch(cgSignupRepositoryProvider)
  const [code, setCode] = useState(known)
  return (
    <EditForm
      canSubmit={code !== ''}
      savedText="保存成功"
      onSave={() => bindCompany(signup, code)}
      isIn={(known: string) => known === code}
    >
      <CompanyCodeFields labelText="企业代码" code={code} onChanged={setCode} />
    </EditForm>
  )
}
